using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Base class for the attacks with weapons that strike from a short distance, such as swords. Moves the attacker to the target and back.</summary>
public abstract class MeleeWeapon(Character owner, WeaponSpeedConfig speeds) : IMovement(owner)
{
    const float KnockbackSeconds = 0.3f;

    /// <summary>Acceleration of a falling unit, in world units per second squared. It is higher than in reality, so that jumps are fast.</summary>
    const float Gravity = 30;

    /// <summary>Minimum duration of the attacker's run to its target, in seconds. With a shorter run, the player could not see the movement.</summary>
    const float MinRunSeconds = 0.3f;

    protected WeaponSpeedConfig Speeds => speeds;

    /// <summary>Defines how the speed changes while the attacker runs to the target. By default, the speed stays the same.</summary>
    protected virtual Ease RunEasing => Ease.Linear;

    protected MeleeWeaponRT Route => (MeleeWeaponRT)Owner.characterRoute!;

    /// <summary>
    /// The attacker's path to its first target. It is divided into sections, for example one for each jump. Each section is a list of points.
    /// </summary>
    protected List<List<Vector3>> Path => Route.forwardRealPoint_Enemies[0];

    protected bool IsCounterAttacked => counterAttackInfo is { isTrigger: true };

    /// <summary>Returns how long the unit needs for a section of its path, in seconds.</summary>
    /// <param name="speed">Speed in world units per second. If it is below <see cref="IMovement.MinSpeed"/>, that speed is used instead.</param>
    protected static float GetDuration(List<Vector3> line, float speed)
        => MathF.Max(PredictivePath.minDistance * line.Count, Vector3.Distance(line[0], line[^1])) / MathF.Max(speed, MinSpeed);

    /// <summary>Returns the duration of a jump, in seconds. A high jump takes longer than a flat one, even if the distance is the same.</summary>
    /// <param name="speed">Maximum speed in world units per second.</param>
    protected static float GetJumpDuration(List<Vector3> line, float speed)
    {
        var top = line.Max(static point => point.Y);
        return MathF.Max(GetDuration(line, speed), MathF.Sqrt(2 * (top - line[0].Y) / Gravity) + MathF.Sqrt(2 * (top - line[^1].Y) / Gravity));
    }

    /// <summary>Returns the time from the start of a strike to its hit, in seconds.</summary>
    /// <param name="strike">Animation state of the strike.</param>
    protected float GetHitTime(string strike) => Model.Animator?.GetMarkerTime(strike, "hit") ?? 0;

    /// <summary>Moves the attacker to the target. The attacker jumps from rock to rock, or runs if there are no rocks on its way.</summary>
    /// <param name="left">
    /// Time that the last part of the path takes, in seconds. This method leaves out that part, because the strike animation moves the attacker there.
    /// </param>
    protected IEnumerator GeneralForward(float left = 0)
    {
        if (Route.IsOnFoot)
        {
            yield return RunForward(left);
            yield break;
        }
        yield return PlayState("CloseJump01_01");
        for (var i = 0; i < Path.Count && !IsIntercepted; i++)
        {
            var (line, isLast, isLanding) = (i, i == Path.Count - 1, false);
            var seconds = GetJumpDuration(Path[i], isLast ? speeds.generalMoveBeforeAttackSpeed : speeds.generalMoveSpeed);
            var flight = seconds - (isLast ? left : GetAnimatorStateLength("CloseJump01_03"));
            var landing = Path[i].Count * flight / seconds;
            // Stretch the animation to the duration of the jump. Otherwise, the unit would not move its body in the last part of a long jump.
            Model.SetTrigger(isLast ? "CloseAtk01_01" : "CloseJump01_02", flight);
            yield return Walk(Path[i], seconds, point =>
            {
                if (Intercept(line, point)) return true;
                if (point < landing || isLanding) return false;
                isLanding = true;
                if (!isLast) Model.SetTrigger("CloseJump01_03");
                return isLast;
            });
            if (isLast) Intercept(i, Path[i].Count);
            else if (!IsIntercepted) yield return PlayState("CloseJump01_04");
        }
    }

    IEnumerator RunForward(float left)
    {
        yield return PlayState("CloseRun01_01");
        var line = Route.ToDisplayedLine(Path[0]);
        var seconds = MathF.Max(GetDuration(line, speeds.generalMoveSpeed), MinRunSeconds);
        var end = RunEasing.At(1 - left / seconds) * line.Count;
        Model.SetTrigger("CloseRun01_02");
        yield return Walk(line, seconds, point => Intercept(0, point) || point >= end, RunEasing);
        Intercept(0, line.Count);
    }

    /// <summary>Lets the attacker run to a wall and up the wall. The attacker then strikes from there.</summary>
    protected IEnumerator PedalWallForward()
    {
        yield return PlayState("CloseJump02_00");
        (string Run, string End)[] parts = [("CloseJump02_01", "CloseJump02_02"), ("CloseAtk02_01", "CloseAtk02_02")];
        for (var i = 0; i < parts.Length && !IsIntercepted; i++)
        {
            var line = i;
            Model.SetTrigger(parts[i].Run);
            yield return Walk(Path[i], GetDuration(Path[i], speeds.generalMoveSpeed), point => Intercept(line, point));
            if (!IsIntercepted) yield return PlayState(parts[i].End);
        }
    }

    /// <summary>
    /// Moves the attacker along a section of its path. The strike starts during the movement, so that the weapon hits when the attacker arrives.
    /// </summary>
    /// <param name="seconds">Duration of the movement, in seconds.</param>
    /// <param name="isLast">False if another strike of the same action follows.</param>
    protected IEnumerator StrikeWhileMoving(AttackAction action, string strike, List<Vector3> line, float seconds, bool isLast = true)
    {
        var early = seconds - GetHitTime(strike);
        if (early < 0)
        {
            BeginStrike(action, strike, isLast);
            yield return Wait.Seconds(-early);
        }
        var run = Start(Walk(line, seconds));
        if (early >= 0)
        {
            yield return Wait.Seconds(early);
            BeginStrike(action, strike, isLast);
        }
        yield return Wait.Until(() => !run.IsRunning);
    }

    /// <summary>Moves the attacker to its landing position after the strike. The attacker runs, or jumps over obstacles, and turns toward the target.</summary>
    /// <param name="jump">First part of the names of the jump's animation states.</param>
    protected IEnumerator GeneralBackward(string jump = "AtkFall01")
    {
        if (Owner.IsDead || Stay()) yield break;
        Route.WeaponBackwardRePredictive(ModelPosition, Owner.FallPosition);
        if (Route.RetreatsOnFoot) jump = "AtkFall03";
        Camera?.StartRouteBackwardMovement();
        var line = Route.backwardRealPoint_Enemies[0][0];
        var seconds = MathF.Max(GetAnimatorStateLength(jump + "_01"), GetDuration(line, speeds.closeRangeSpeed));
        Start(TurnTo(firstClickEnemy.Position - Owner.FallPosition, seconds / 2));
        Model.SetTrigger(jump + "_01", seconds);
        yield return Walk(line, seconds);
        yield return PlayLanding(GetStateForGround(Owner.FallPosition, jump + "_02"));
    }

    /// <summary>Moves the attacker to its landing position after a counter-attack has knocked it back.</summary>
    protected IEnumerator CounterBackward()
    {
        yield return WaitForCounterAttackHit();
        if (Owner.IsDead) yield break;
        Camera?.StartRouteBackwardMovement();
        Route.WeaponBackwardCounterFallPredictive(ModelPosition, Owner.FallPosition);
        var isNear = Route.ForwardState == RouteState_Forward.RouteDetect_ForwardHit;
        var state = isNear ? GetStateForGround(Owner.FallPosition, "BeatenS02") : "CounterFall01_03";
        Model.PlayAnimation(state);
        Start(TurnTo(counterAttackInfo!.enemy!.Position - Owner.FallPosition, KnockbackSeconds));
        yield return Walk(Route.backwardRealPoint_Enemies[0][0], KnockbackSeconds);
        yield return isNear ? Wait.Seconds(GetAnimatorStateLength(state) - KnockbackSeconds) : PlayLanding("CounterFall01_04");
    }

    /// <summary>Turns the attacker's back toward its landing position, because it will jump there backward.</summary>
    /// <param name="state">Animation state of the turn.</param>
    protected IEnumerator TurnAway(string state)
    {
        if (Stay()) yield break;
        Model.SetTrigger(state);
        yield return TurnTo(ModelPosition - Owner.FallPosition, GetAnimatorStateLength(state));
    }
}
