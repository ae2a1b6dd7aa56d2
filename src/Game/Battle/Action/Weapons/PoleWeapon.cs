using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Spear: aims from close by, in the air or on a wall, rushes at the target, and then on past it or back.</summary>
public sealed class PoleWeapon(Character owner, PoleWeaponConfig config) : MeleeWeapon(owner, config.weaponSpeedConfig)
{
    /// <summary>Seconds a rush takes at least, so that it can be seen.</summary>
    const float ShortestRushSeconds = 0.25f;

    /// <summary>Seconds the spear stays in the target before the attacker leaps back.</summary>
    const float Hold = 0.2f;

    protected override IEnumerator Act()
    {
        Face(firstClickEnemy.Position);
        var start = Place;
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
            _ => TakeAim(aim),
        };
        if (IsIntercepted)
        {
            yield return CounterBackward();
            yield break;
        }
        if (Route.ForwardState != RouteState_Forward.RouteDetect_ForwardHit && !Route.IsOnFoot)
        {
            if (Route.ForwardState == RouteState_Forward.RouteDetect_ForwardJump) Model.SetTrigger("Aim01", aim);
            yield return Wait.Seconds(aim);
        }
        yield return AcupointHandle(firstAttackAction);

        var isBeyond = PoleWeaponRT.IsBeyond(start, firstClickEnemy, Owner.FallPosition);
        var (rush, on) = (Route.Seen(Route.backwardRealPoint_Enemies[0][0]), Route.backwardRealPoint_Enemies[0][1]);
        yield return StrikeOnTheRun(firstAttackAction, strike, rush, TimeFor(rush, isBeyond ? through : back));
        if (isBeyond)
        {
            yield return RushPastTarget(on, TimeForLeap(on, through));
            yield break;
        }
        yield return Wait.Seconds(Hold);
        yield return IsAnswered ? CounterBackward() : GeneralBackward("AtkFall02");
    }

    /// <summary>Draws the spear back once, slowly, to strike from close by.</summary>
    IEnumerator TakeAim(float seconds)
    {
        seconds += GetAnimatorStateLength("CloseAtk03_01");
        Model.SetTrigger("CloseAtk03_01", seconds);
        yield return Wait.Seconds(seconds);
    }

    /// <summary>Rushes on past the target. A counter-attack does not stop the attacker.</summary>
    IEnumerator RushPastTarget(List<Vector3> line, float seconds)
    {
        if (Owner.IsDead) yield break;
        Camera?.StartRouteBackwardMovement();
        Face(Owner.FallPosition);
        yield return Walk(line, MathF.Max(seconds, ShortestRushSeconds));
        var landing = StateAt(Owner.FallPosition, "AtkFall03_02");
        Start(TurnTo(firstClickEnemy.Position - Owner.FallPosition, GetAnimatorStateLength(landing) / 2));
        yield return Arrive(landing);
    }
}
