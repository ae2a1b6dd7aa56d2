using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Attacks with a sword. The attacker jumps to the target, runs up a wall, or takes a quick step if the target is near. It strikes once and moves to its
/// landing position.
/// </summary>
public class ShortWeapon(Character owner, WeaponSpeedConfig speeds) : MeleeWeapon(owner, speeds)
{
    protected override IEnumerator PlayAttack()
    {
        Face(firstClickEnemy.Position);
        yield return Route.ForwardState switch
        {
            RouteState_Forward.RouteDetect_ForwardJump => JumpAttack(),
            RouteState_Forward.RouteDetect_ForwardPedalWall => WallRunAttack(),
            _ => StepAttack(),
        };
        yield return IsCounterAttacked ? CounterBackward() : GeneralBackward();
    }

    IEnumerator JumpAttack()
    {
        yield return GeneralForward(LandingSeconds);
        if (IsIntercepted) yield break;
        yield return AcupointHandle(firstAttackAction);
        yield return LandAndStrike(firstAttackAction, Path[^1][^1]);
        yield return ContinueAfterStrike("CloseAtk01_03");
    }

    IEnumerator WallRunAttack()
    {
        yield return PedalWallForward();
        if (IsIntercepted) yield break;
        yield return AcupointHandle(firstAttackAction);
        yield return StrikeWhileMoving(firstAttackAction, "CloseAtk02_03", Path[^1], GetHitTime("CloseAtk02_03"));
        yield return Wait.Seconds(GetAnimatorStateLength("CloseAtk02_03") - GetHitTime("CloseAtk02_03"));
        yield return ContinueAfterStrike("CloseAtk02_04");
    }

    protected virtual IEnumerator StepAttack()
    {
        yield return PlayState("CloseAtk03_01");
        yield return AcupointHandle(firstAttackAction);
        yield return StrikeWhileMoving(firstAttackAction, "CloseAtk03_02", Path[0], GetDuration(Path[0], Speeds.closeRangeSpeed));
        yield return Wait.Seconds(GetAnimatorStateLength("CloseAtk03_02") - GetHitTime("CloseAtk03_02"));
        yield return ContinueAfterStrike("");
    }

    /// <summary>
    /// Some strikes begin in the air. This is the time from the start of such a strike until the attacker's feet touch the ground, in seconds.
    /// </summary>
    protected float LandingSeconds => Model.Animator?.GetMarkerTime("CloseAtk01_02", "land") ?? 0;

    /// <summary>Lets the attacker land in front of a target and strike.</summary>
    /// <param name="strikePosition">Position from which the attacker strikes.</param>
    protected IEnumerator LandAndStrike(AttackAction action, Vector3 strikePosition)
    {
        Start(MoveTo(strikePosition, LandingSeconds));
        yield return Strike(action, "CloseAtk01_02");
    }

    /// <summary>
    /// Called after the first strike. Turns the attacker for the way to its landing position, unless the target has counter-attacked. Subclasses can add
    /// further strikes.
    /// </summary>
    /// <param name="turn">Animation state of the turn; empty for none.</param>
    protected virtual IEnumerator ContinueAfterStrike(string turn)
    {
        if (!IsCounterAttacked && turn != "") yield return TurnAway(turn);
    }
}
