namespace Kelto.BattleScene;

/// <summary>She does not go to her target, but leaps to where she lands and throws on the way.</summary>
public sealed class ThrowWeaponRT(Character character, ThrowWeaponConfig config) : PredictivePath(character, config.weaponLength)
{
    public override void WeaponForwardPredictive() => Clear(backwardRealPoint_Enemies);

    public override void WeaponBackwardPredictive(Vector3 FallPosition)
        => AddLeap(Renew(backwardRealPoint_Enemies), Character.Position, FallPosition, config.weaponHeightConfig.backwardMoveHeight);
}
