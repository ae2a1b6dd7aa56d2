namespace Kelto.BattleScene;

/// <summary>As with a short weapon; but the blow carries her on, so the way back begins anew from where it ends.</summary>
public sealed class HeavyWeaponRT(Character character, HeavyWeaponConfig config) : ShortWeaponRT(character, config, config.closeRangeConfig)
{
    /// <summary>During the attack, from where she is seen.</summary>
    public void WeaponBackwardRePredictive(Vector3 from, Vector3 FallPosition)
    {
        var way = Renew(backwardRealPoint_Enemies);
        if (BackwardState == RouteState_Backward.RouteDetect_BackwardJump) AddLeap(way, from, FallPosition, Heights.backwardMoveHeight);
        else FindTotalMovePoint(AddLine(way), from, FallPosition, 0);
    }
}
