using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Attacks with darts and other thrown weapons. The attacker throws on the way to its landing position: after a few steps, or at the highest point of a jump.
/// </summary>
public sealed class ThrowWeapon(Character owner, ThrowWeaponConfig config) : IMovement(owner)
{
    const float RunSpeed = 7;

    protected override IEnumerator PlayAttack()
    {
        var line = Owner.characterRoute!.backwardRealPoint_Enemies[0][0];
        var top = ThrowWeaponRT.FindThrowPoint(line);
        var target = firstClickEnemy.Position;

        Face(target);
        Facing(firstClickEnemy);
        yield return PlayState("FarAtk01_00");
        Model.SetTrigger("FarAtk01_01");
        var seconds = GetAnimatorStateLength("FarAtk01_01");
        Start(TurnAfterDelay(target - line[top], seconds, config.attackBeforeRotatePercent * 0.01f));
        yield return Walk(line[..top], seconds);
        yield return AcupointHandle(firstAttackAction);

        // Select the animations for the throw and for the jump after it. There is one pair for a jump away from the target, and another pair for a jump toward
        // it.
        var (strike, jump) = LeadsAwayFromTarget(ModelPosition, target, Owner.FallPosition) ? ("FarAtk01_02", "AtkFall01") : ("FarAtk01_03", "AtkFall02");
        BeginStrike(firstAttackAction, strike);
        var throwTime = Model.Animator?.GetMarkerTime(strike, "throw") ?? 0;
        yield return Wait.Seconds(throwTime);
        Start(ShowTargetHit());
        var follow = GetAnimatorStateLength(strike) - throwTime;
        if (ThrowWeaponRT.IsOnFoot(line) && Stay())
        {
            yield return Wait.Seconds(follow);
            yield break;
        }
        yield return RunsToLanding(line) ? RunToLanding(line[top..], follow, target) : JumpToLanding(line[top..], follow, target, jump + "_01");
        yield return PlayLanding(GetStateForGround(Owner.FallPosition, jump + "_02"));
    }

    /// <summary>Lets the attacker run to its landing position after it has thrown its weapon.</summary>
    /// <param name="follow">Time until the throwing animation has ended, in seconds. The attacker waits for it.</param>
    IEnumerator RunToLanding(List<Vector3> path, float follow, Vector3 target)
    {
        yield return Wait.Seconds(follow);
        Face(Owner.FallPosition);
        Model.SetTrigger("CloseRun01_02");
        yield return Walk(path, PredictivePath.minDistance * path.Count / RunSpeed);
        Start(TurnTo(target - Owner.FallPosition, SlowTurnSeconds));
    }

    /// <summary>Lets the attacker jump to its landing position after it has thrown its weapon.</summary>
    /// <param name="follow">Time until the throwing animation has ended, in seconds. The jump begins during this time.</param>
    /// <param name="jump">Animation state of the jump.</param>
    IEnumerator JumpToLanding(List<Vector3> path, float follow, Vector3 target, string jump)
    {
        var fall = GetAnimatorStateLength(jump);
        var flight = Start(Walk(path, follow + fall));
        yield return Wait.Seconds(follow);
        Model.SetTrigger(jump);
        Start(TurnTo(target - Owner.FallPosition, fall * config.attackAfterRotatePercent * 0.01f));
        yield return Wait.Until(() => !flight.IsRunning);
    }

    /// <summary>
    /// Returns true if the attacker runs to its landing position after the throw. Returns false if it jumps there, because the distance is short or there are
    /// obstacles.
    /// </summary>
    public static bool RunsToLanding(List<Vector3> line)
    {
        const float longestHop = 1.4f;
        return ThrowWeaponRT.IsOnFoot(line) && Tools.GetDistanceHorizon(line[ThrowWeaponRT.FindThrowPoint(line)], line[^1]) > longestHop;
    }

    /// <summary>
    /// Returns true if the attacker moves away from the target when it jumps after the throw. Returns false if it jumps toward the target or stays at the same
    /// position.
    /// </summary>
    public static bool LeadsAwayFromTarget(Vector3 from, Vector3 target, Vector3 landing)
        => Tools.GetDistanceHorizon(from, landing) > 0.01f && Vector2.Dot(Tools.OnFloor(target - from), Tools.OnFloor(landing - from)) <= 0;

    /// <summary>
    /// Shows the target in a close-up while the weapon hits it, if the target is too far from the attacker for a view of both. Otherwise, does nothing.
    /// </summary>
    IEnumerator ShowTargetHit()
    {
        const float seconds = 0.7f;
        if (Camera is not { } camera || !camera.CutToTarget(Owner, firstClickEnemy, Impact.WinsBattle(firstClickEnemy))) yield break;
        try
        {
            yield return Wait.Seconds(seconds);
        }
        finally
        {
            camera.EndSingleCloseUp();
        }
    }

    IEnumerator TurnAfterDelay(Vector3 direction, float seconds, float fraction)
    {
        yield return Wait.Seconds(seconds * (1 - fraction));
        yield return TurnTo(direction, seconds * fraction);
    }
}
