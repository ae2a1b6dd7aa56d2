namespace Kelto.BattleScene;

/// <summary>Paths of a unit with a short weapon: to the target, and from there to the landing position.</summary>
public class ShortWeaponRT(Character character, MeleeWeaponConfig config, CloseRangeConfig closeRange) : MeleeWeaponRT(character, config)
{
    protected virtual string TooManyTargets => "短兵器點擊超過一隻";

    public override void WeaponForwardPredictive()
    {
        if (Character.Fight.clickTargets is not [var enemy])
        {
            Log.Warning(TooManyTargets);
            return;
        }
        PredictApproach(enemy);
    }

    public override void WeaponBackwardPredictive(Vector3 FallPosition)
    {
        if (Character.Fight.LastClickTarget is not { } enemy) return;
        var path = RestartPath(backwardRealPoint_Enemies);
        var start = GetForwardLastPoint();
        BackwardState = IsStepBack(enemy, FallPosition) ? RouteState_Backward.RouteDetect_BackwardHit : RouteState_Backward.RouteDetect_BackwardJump;
        AddRetreat(path, start, FallPosition);
        Character.Fight.PathLines?.DrawPredictiveLine(path, isBackward: true);
    }

    protected void PredictApproach(Character enemy)
    {
        var path = RestartPath(forwardRealPoint_Enemies);
        ForwardState = DetectRouteState(enemy);
        if (ForwardState == RouteState_Forward.RouteDetect_ForwardHit)
        {
            FindTotalMovePoint(AddLine(path), Character.Position, enemy.Position, 0);
            movePointReal(path, enemy);
        }
        else if (ForwardState == RouteState_Forward.RouteDetect_ForwardPedalWall) RouteDetect_ForwardPedalWall(path, enemy, LastMove: true);
        else AddJumps(path, FindStrikePosition(Character.Position, enemy));
        DrawForward(path, endTransparent: false);
    }

    /// <summary>
    /// Returns whether the unit moves to its landing position with a short step back. This is only possible after a straight run to a near target.
    /// </summary>
    protected virtual bool IsStepBack(Character enemy, Vector3 position)
    {
        var (ahead, back) = (Tools.GetDirectionHorizon(Character.Position, enemy.Position), Tools.GetDirectionHorizon(enemy.Position, position));
        return ForwardState == RouteState_Forward.RouteDetect_ForwardHit
            && Angles.AngleBetween(ahead, back) > 180 - closeRange.closeRangeAngle / 2f
            && Tools.GetDistanceHorizon(position, enemy.Position) < closeRange.closeRangeLength
            && (int)position.Y == (int)enemy.Position.Y;
    }
}
