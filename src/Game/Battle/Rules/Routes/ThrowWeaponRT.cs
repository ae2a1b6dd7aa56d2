namespace Kelto.BattleScene;

/// <summary>Paths of a unit with a throwing weapon. The unit does not run to its target. It throws on the way to its landing position.</summary>
public sealed class ThrowWeaponRT(Character character, ThrowWeaponConfig config) : PredictivePath(character, config.weaponLength)
{
    /// <summary>Minimum height difference between the start and the top of a jump, in world units. A flatter path counts as a run on the ground.</summary>
    const float MinJumpHeight = 0.4f;

    /// <summary>Draws a straight line to the target. No path is calculated, because the unit does not run to its target.</summary>
    public override void WeaponForwardPredictive()
    {
        Clear(backwardRealPoint_Enemies);
        Clear(forwardRealPoint_Enemies);
        if (Character.Fight.LastClickTarget is { } enemy) Draw(GetCenter(Character), GetCenter(enemy), 0, isBackward: false);
    }

    public override void WeaponBackwardPredictive(Vector3 FallPosition)
    {
        AddJump(RestartPath(backwardRealPoint_Enemies), Character.Position, FallPosition, config.weaponHeightConfig.backwardMoveHeight, isBackward: true);
        Draw(Character.Position, FallPosition, config.weaponHeightConfig.backwardMoveHeight);
    }

    /// <summary>Returns the index of the point at which the attacker throws: the top of a jump, or after two steps on the ground.</summary>
    public static int FindThrowPoint(List<Vector3> line)
    {
        const float steps = 0.7f;
        var highest = line.Max(static point => point.Y);
        var top = line.FindIndex(point => point.Y == highest);
        return Math.Max(1, IsOnFoot(line) ? Math.Min(top, (int)(steps / PredictivePath.minDistance)) : top);
    }

    /// <summary>Returns whether the path stays on the ground, without a jump.</summary>
    public static bool IsOnFoot(List<Vector3> line) => line.TrueForAll(point => MathF.Abs(point.Y - line[0].Y) < MinJumpHeight);

    static Vector3 GetCenter(Character unit) => unit.Position + Vector3.UnitY * (unit.ColliderHeight / 2);
}
