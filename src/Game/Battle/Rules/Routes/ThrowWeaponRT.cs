namespace Kelto.BattleScene;

/// <summary>She does not go to her target, but leaps to where she lands and throws on the way.</summary>
public sealed class ThrowWeaponRT(Character character, ThrowWeaponConfig config) : PredictivePath(character, config.weaponLength)
{
    /// <summary>There is only the line of her aim to be seen.</summary>
    public override void WeaponForwardPredictive()
    {
        Clear(backwardRealPoint_Enemies);
        Clear(forwardRealPoint_Enemies);
        if (Character.Fight.LastClickTarget is { } enemy) Draw(MiddleOf(Character), MiddleOf(enemy), 0, isBackward: false);
    }

    public override void WeaponBackwardPredictive(Vector3 FallPosition)
    {
        AddLeap(Renew(backwardRealPoint_Enemies), Character.Position, FallPosition, config.weaponHeightConfig.backwardMoveHeight, isBackward: true);
        Draw(Character.Position, FallPosition, config.weaponHeightConfig.backwardMoveHeight);
    }

    static Vector3 MiddleOf(Character unit) => unit.Position + Vector3.UnitY * (unit.ColliderHeight / 2);
}
