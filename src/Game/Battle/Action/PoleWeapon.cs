/*
 * Plays one spear attack from the approach to the landing. Act picks animation, aiming time and
 * speeds by the forward route, moves her into position, and then either rushes through the target
 * or strikes and turns back. An interception ends the attack before the aiming.
 */
using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The spear: she takes up her position, in the air or on a wall, aims, and rushes: right through the target, or up to it and back with a somersault.</summary>
public sealed class PoleWeapon(Character owner, PoleWeaponConfig config) : MeleeWeapon(owner, config.weaponSpeedConfig)
{
    protected override IEnumerator Act()
    {
        Face(firstClickEnemy.Position);
        // Decided before the approach starts. It later selects which of the two speeds, through or
        // back, times the rush.
        var isBeyond = PoleWeaponRT.IsBeyond(Place, firstClickEnemy, Owner.FallPosition);
        var (strike, aim, through, back) = Route.ForwardState switch
        {
            RouteState_Forward.RouteDetect_ForwardJump
                => ("CloseAtk01_02", config.generalMoveBeforeAttackWaitSecond, config.generalMoveRushNoBackwardSpeed, config.generalMoveRushHasBackwardSpeed),
            RouteState_Forward.RouteDetect_ForwardPedalWall
                => ("CloseAtk02_03", config.pedalWallBeforeAttackWaitSecond, config.pedalWallRushNoBackwardSpeed, config.generalMoveRushHasBackwardSpeed),
            _ => ("CloseAtk03_02", config.closeRangeBeforeAttackWaitSecond, config.closeRangeRushNoBackwardSpeed, config.weaponSpeedConfig.closeRangeSpeed),
        };
        yield return Route.ForwardState switch
        {
            RouteState_Forward.RouteDetect_ForwardJump => GeneralForward(),
            RouteState_Forward.RouteDetect_ForwardPedalWall => PedalWallForward(),
            _ => Pose("CloseAtk03_01"),
        };
        if (IsIntercepted)
        {
            yield return CounterBackward();
            yield break;
        }
        yield return Wait.Seconds(aim);
        yield return AcupointHandle(firstAttackAction);

        // The first path to the first enemy; its last point is where the rush ends.
        var line = Route.backwardRealPoint_Enemies[0][0];
        if (isBeyond) yield return RushThrough(strike, line, TimeFor(line, through));
        else
        {
            yield return StrikeOnTheRun(firstAttackAction, strike, line, TimeFor(line, back));
            yield return MoveTo(FindFooting(firstClickEnemy), 0.1f);
            // An answer from the target replaces the usual way back.
            yield return IsAnswered ? CounterBackward() : GeneralBackward("AtkFall02");
        }
    }

    /// <summary>Even the one who answers cannot stop her.</summary>
    IEnumerator RushThrough(string strike, List<Vector3> line, float seconds)
    {
        var (start, target) = (line[0], firstClickEnemy.Position);
        Face(Owner.FallPosition);
        // The last argument is the target's share of the horizontal way: 4 units of 10 give 0.4.
        // The minimum of 0.01 prevents a division by zero when the line ends where it starts.
        yield return StrikeOnTheRun(firstAttackAction, strike, line, seconds, Tools.GetDistanceHorizon(start, target) / MathF.Max(Tools.GetDistanceHorizon(start, line[^1]), 0.01f));
        if (Owner.IsDead) yield break;
        var landing = StateAt(Owner.FallPosition, "AtkFall01_02");
        // The turn back towards the target is not waited for, so it runs during the landing and
        // lasts as long as that animation.
        Start(TurnTo(target - Owner.FallPosition, GetAnimatorStateLength(landing)));
        yield return Arrive(landing);
    }
}
