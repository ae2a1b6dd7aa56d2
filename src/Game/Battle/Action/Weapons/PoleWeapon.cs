using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Attacks with a spear. The attacker takes aim from a short distance, in the air or on a wall, and then runs very fast at the target (a rush). It continues
/// past the target or returns, depending on its landing position.
/// </summary>
public sealed class PoleWeapon(Character owner, PoleWeaponConfig config) : MeleeWeapon(owner, config.weaponSpeedConfig)
{
    /// <summary>
    /// The attacker runs very fast at its target (a rush). This is the minimum duration, in seconds, so that the player can see the movement.
    /// </summary>
    const float MinRushSeconds = 0.25f;

    /// <summary>Time for which the spear stays in the target before the attacker jumps back, in seconds.</summary>
    const float HoldSeconds = 0.2f;

    protected override IEnumerator PlayAttack()
    {
        Face(firstClickEnemy.Position);
        var start = ModelPosition;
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

        var isBeyond = PoleWeaponRT.IsBehindTarget(start, firstClickEnemy, Owner.FallPosition);
        var (rush, on) = (Route.ToDisplayedLine(Route.backwardRealPoint_Enemies[0][0]), Route.backwardRealPoint_Enemies[0][1]);
        yield return StrikeWhileMoving(firstAttackAction, strike, rush, GetDuration(rush, isBeyond ? through : back));
        if (isBeyond)
        {
            yield return RushPastTarget(on, GetJumpDuration(on, through));
            yield break;
        }
        yield return Wait.Seconds(HoldSeconds);
        yield return IsCounterAttacked ? CounterBackward() : GeneralBackward("AtkFall02");
    }

    /// <summary>Plays the animation in which the attacker slowly pulls the spear back before it strikes.</summary>
    /// <param name="seconds">Time by which this animation is longer than normal, in seconds.</param>
    IEnumerator TakeAim(float seconds)
    {
        seconds += GetAnimatorStateLength("CloseAtk03_01");
        Model.SetTrigger("CloseAtk03_01", seconds);
        yield return Wait.Seconds(seconds);
    }

    /// <summary>After the strike, lets the attacker run on past the target to its landing position. A counter-attack does not stop it.</summary>
    IEnumerator RushPastTarget(List<Vector3> line, float seconds)
    {
        if (Owner.IsDead) yield break;
        Camera?.StartRouteBackwardMovement();
        Face(Owner.FallPosition);
        yield return Walk(line, MathF.Max(seconds, MinRushSeconds));
        var landing = GetStateForGround(Owner.FallPosition, "AtkFall03_02");
        Start(TurnTo(firstClickEnemy.Position - Owner.FallPosition, GetAnimatorStateLength(landing) / 2));
        yield return PlayLanding(landing);
    }
}
