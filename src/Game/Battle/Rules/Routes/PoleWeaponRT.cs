namespace Kelto.BattleScene;

/// <summary>
/// Paths of a unit with a pole weapon, such as a spear. The path to the target ends where the unit takes aim, in the air or on a wall.
/// The path to the landing position starts with a fast rush to the target, and leads from there to the landing position.
/// </summary>
public sealed class PoleWeaponRT(Character character, PoleWeaponConfig config) : MeleeWeaponRT(character, config)
{
    public override void WeaponForwardPredictive()
    {
        if (Character.Fight.clickTargets is not [var enemy]) return;
        Clear(forwardRealPoint_Enemies);
        ForwardState = DetectRouteState(enemy);
        if (ForwardState == RouteState_Forward.RouteDetect_ForwardHit) return;

        var path = AddPath(forwardRealPoint_Enemies);
        if (ForwardState == RouteState_Forward.RouteDetect_ForwardPedalWall)
        {
            RouteDetect_ForwardPedalWall(path, enemy, LastMove: false);
        }
        else
        {
            AddJumps(path, FindStrikePosition(Character.Position, enemy));
            RouteDetectStartToHighestPoint(path[^1], config.generalMoveBeforeAttackParabolaPercent);
        }
        DrawForward(path, endTransparent: false);
    }

    public override void WeaponBackwardPredictive(Vector3 FallPosition)
    {
        if (Character.Fight.LastClickTarget is not { } enemy) return;
        var path = RestartPath(backwardRealPoint_Enemies);
        // Search from the unit's current position, as for the path to the target. From another position, the search could find another place for the strike,
        // and the unit would jump there.
        var strikePosition = FindStrikePosition(Character.Position, enemy);
        FindTotalMovePoint(AddLine(path), GetForwardLastPoint(), strikePosition, 0);
        AddRetreat(path, strikePosition, FallPosition);
        // Draw the path to the landing position. If the path to the target is drawn, too, the two lines meet without a gap. Otherwise, this line fades in at
        // its start.
        Character.Fight.PathLines?.DrawPredictiveLine([ToDisplayedLine(path[0]), path[1]], isBackward: true, ForwardState == RouteState_Forward.RouteDetect_ForwardHit);
    }

    /// <summary>Returns whether the landing position is behind the target, so that the attacker strikes through the target.</summary>
    public static bool IsBehindTarget(Vector3 from, Character enemy, Vector3 position)
        => Vector2.Dot(Tools.OnFloor(enemy.Position - from), Tools.OnFloor(position - enemy.Position)) > 0;

    /// <summary>Removes the end of a jump. The unit then stops in the air, and rushes from there to its target.</summary>
    /// <param name="percent">Point at which the unit stops, in percent of the way up to the highest point.</param>
    static void RouteDetectStartToHighestPoint(List<Vector3> line, int percent)
    {
        var rise = 1;
        while (rise < line.Count && line[rise].Y > line[rise - 1].Y) rise++;
        var kept = Math.Max(1, rise * percent / 100);
        line.RemoveRange(kept, line.Count - kept);
    }
}
