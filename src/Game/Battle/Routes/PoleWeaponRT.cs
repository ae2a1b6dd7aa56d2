namespace Kelto.BattleScene;

/// <summary>
/// She only takes up her position on the way there, in the air or on a wall. The way back is the strike itself: right through the target
/// to where she lands beyond it, or up to the target and back with a leap.
/// </summary>
public sealed class PoleWeaponRT(Character character, PoleWeaponConfig config) : MeleeWeaponRT(character, config)
{
    public override void WeaponForwardPredictive()
    {
        if (Character.Fight.clickTargets is not [var enemy]) return;
        Clear(forwardRealPoint_Enemies);
        ForwardState = DetectRouteState(enemy);
        if (ForwardState == RouteState_Forward.RouteDetect_ForwardHit) return;

        var way = AddWay(forwardRealPoint_Enemies);
        if (ForwardState == RouteState_Forward.RouteDetect_ForwardPedalWall)
        {
            RouteDetect_ForwardPedalWall(way, enemy.Position, LastMove: false);
        }
        else
        {
            AddJumps(way, enemy.Position);
            RouteDetectStartToHighestPoint(way[^1], config.generalMoveBeforeAttackParabolaPercent);
        }
        DrawForward(way, endTransparent: false);
    }

    public override void WeaponBackwardPredictive(Vector3 FallPosition)
    {
        if (Character.Fight.LastClickTarget is not { } enemy) return;
        var way = Renew(backwardRealPoint_Enemies);
        var start = GetForwardLastPoint();
        if (IsBeyond(Character.Position, enemy, FallPosition))
        {
            AddRush(AddLine(way), start, enemy.Position, FallPosition);
            DrawStrike(way);
            return;
        }
        FindTotalMovePoint(AddLine(way), start, enemy.Position, 0);
        DrawStrike(way);
        Draw(enemy.Position, FallPosition, Heights.backwardMoveHeight);
        movePointReal(way, enemy);
        AddLeap(way, way[0][^1], FallPosition, Heights.backwardMoveHeight);
    }

    /// <summary>Whether somebody who comes from a place lands behind her target, so that she strikes right through it.</summary>
    public static bool IsBeyond(Vector3 from, Character enemy, Vector3 place)
        => Vector2.Dot(Tools.OnFloor(enemy.Position - from), Tools.OnFloor(place - enemy.Position)) > 0;

    /// <summary>Goes on where the way there has ended.</summary>
    void DrawStrike(List<List<Vector3>> way)
        => Character.Fight.Lines?.DrawPredictiveLine(way, isBackward: true, ForwardState == RouteState_Forward.RouteDetect_ForwardHit);

    /// <summary>Straight on, unless an obstacle is in the way: then only up to the target, and over it.</summary>
    void AddRush(List<Vector3> line, Vector3 from, Vector3 enemyPos, Vector3 to)
    {
        if (FindLeapHeight(from, to, 0) > 0)
        {
            FindTotalMovePoint(line, from, enemyPos, 0);
            from = enemyPos;
        }
        FindTotalMovePoint(line, from, to, FindLeapHeight(from, to, 0));
    }

    /// <summary>Keeps a part of the rise of a hop.</summary>
    static void RouteDetectStartToHighestPoint(List<Vector3> line, int percent)
    {
        var rise = 1;
        while (rise < line.Count && line[rise].Y > line[rise - 1].Y) rise++;
        var kept = Math.Max(1, rise * percent / 100);
        line.RemoveRange(kept, line.Count - kept);
    }
}
