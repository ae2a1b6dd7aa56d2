using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Base class for weapons that strike from a short distance. Moves the attacker to the target and back.</summary>
public abstract class MeleeWeapon(Character owner, WeaponSpeedConfig speeds) : IMovement(owner)
{
    const float KnockbackSeconds = 0.3f;

    /// <summary>Acceleration of a fall, in world units per second squared. It is higher than in reality, so that leaps are fast.</summary>
    const float Gravity = 30;

    /// <summary>Minimum duration of a run, in seconds, so that the player can see it.</summary>
    const float ShortestRunSeconds = 0.3f;

    protected WeaponSpeedConfig Speeds => speeds;

    /// <summary>Easing of the run to the target.</summary>
    protected virtual Ease RunUp => Ease.Linear;

    protected MeleeWeaponRT Route => (MeleeWeaponRT)Owner.characterRoute!;

    /// <summary>The path to the first target, in sections. Each section is a list of points.</summary>
    protected List<List<Vector3>> Way => Route.forwardRealPoint_Enemies[0];

    protected bool IsAnswered => counterAttackInfo is { isTrigger: true };

    /// <summary>Returns how long the unit needs for a section of its path, in seconds.</summary>
    /// <param name="speed">Speed in world units per second. Values below <see cref="IMovement.SlowestSpeed"/> are raised, in case a file contains 0.</param>
    protected static float TimeFor(List<Vector3> line, float speed)
        => MathF.Max(PredictivePath.minDistance * line.Count, Vector3.Distance(line[0], line[^1])) / MathF.Max(speed, SlowestSpeed);

    /// <summary>Returns how long the unit needs for a leap, in seconds. A high leap takes longer than the speed alone would require.</summary>
    /// <param name="speed">Maximum speed in world units per second.</param>
    protected static float TimeForLeap(List<Vector3> line, float speed)
    {
        var top = line.Max(static point => point.Y);
        return MathF.Max(TimeFor(line, speed), MathF.Sqrt(2 * (top - line[0].Y) / Gravity) + MathF.Sqrt(2 * (top - line[^1].Y) / Gravity));
    }

    /// <summary>Returns the time from the start of a strike to its hit, in seconds.</summary>
    /// <param name="strike">Animation state of the strike.</param>
    protected float BlowOf(string strike) => Model.Animator?.GetMarkerTime(strike, "hit") ?? 0;

    /// <summary>Moves the attacker to the target: with leaps from rock to rock, or with a run if there are no rocks between them.</summary>
    /// <param name="left">
    /// Time before the arrival, in seconds. The movement ends at this time, and the strike animation covers the rest of the distance.
    /// </param>
    protected IEnumerator GeneralForward(float left = 0)
    {
        if (Route.IsOnFoot)
        {
            yield return RunForward(left);
            yield break;
        }
        yield return Pose("CloseJump01_01");
        for (var i = 0; i < Way.Count && !IsIntercepted; i++)
        {
            var (line, isLast, isLanding) = (i, i == Way.Count - 1, false);
            var seconds = TimeForLeap(Way[i], isLast ? speeds.generalMoveBeforeAttackSpeed : speeds.generalMoveSpeed);
            var flight = seconds - (isLast ? left : GetAnimatorStateLength("CloseJump01_03"));
            var landing = Way[i].Count * flight / seconds;
            // Stretch the animation over the whole leap. Otherwise, the animation would end early, and the unit would not move its body until the landing.
            Model.SetTrigger(isLast ? "CloseAtk01_01" : "CloseJump01_02", flight);
            yield return Walk(Way[i], seconds, point =>
            {
                if (Intercept(line, point)) return true;
                if (point < landing || isLanding) return false;
                isLanding = true;
                if (!isLast) Model.SetTrigger("CloseJump01_03");
                return isLast;
            });
            if (isLast) Intercept(i, Way[i].Count);
            else if (!IsIntercepted) yield return Pose("CloseJump01_04");
        }
    }

    IEnumerator RunForward(float left)
    {
        yield return Pose("CloseRun01_01");
        var line = Route.ToDisplayedLine(Way[0]);
        var seconds = MathF.Max(TimeFor(line, speeds.generalMoveSpeed), ShortestRunSeconds);
        var end = RunUp.At(1 - left / seconds) * line.Count;
        Model.SetTrigger("CloseRun01_02");
        yield return Walk(line, seconds, point => Intercept(0, point) || point >= end, RunUp);
        Intercept(0, line.Count);
    }

    /// <summary>Runs to a wall and up the wall. The attacker then strikes from there.</summary>
    protected IEnumerator PedalWallForward()
    {
        yield return Pose("CloseJump02_00");
        (string Run, string End)[] parts = [("CloseJump02_01", "CloseJump02_02"), ("CloseAtk02_01", "CloseAtk02_02")];
        for (var i = 0; i < parts.Length && !IsIntercepted; i++)
        {
            var line = i;
            Model.SetTrigger(parts[i].Run);
            yield return Walk(Way[i], TimeFor(Way[i], speeds.generalMoveSpeed), point => Intercept(line, point));
            if (!IsIntercepted) yield return Pose(parts[i].End);
        }
    }

    /// <summary>Moves the attacker along a section of a path. The strike starts during the movement, so that its hit occurs on arrival.</summary>
    /// <param name="seconds">Duration of the movement, in seconds.</param>
    /// <param name="isLast">False if another strike of the same action follows.</param>
    protected IEnumerator StrikeOnTheRun(AttackAction action, string strike, List<Vector3> line, float seconds, bool isLast = true)
    {
        var early = seconds - BlowOf(strike);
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

    /// <summary>Returns the attacker to its landing position, with a run or with a leap over obstacles, and turns it toward the target.</summary>
    /// <param name="leap">First part of the names of the leap's animation states.</param>
    protected IEnumerator GeneralBackward(string leap = "AtkFall01")
    {
        if (Owner.IsDead || Stay()) yield break;
        Route.WeaponBackwardRePredictive(Place, Owner.FallPosition);
        if (Route.RetreatsOnFoot) leap = "AtkFall03";
        Camera?.StartRouteBackwardMovement();
        var line = Route.backwardRealPoint_Enemies[0][0];
        var seconds = MathF.Max(GetAnimatorStateLength(leap + "_01"), TimeFor(line, speeds.closeRangeSpeed));
        Start(TurnTo(firstClickEnemy.Position - Owner.FallPosition, seconds / 2));
        Model.SetTrigger(leap + "_01", seconds);
        yield return Walk(line, seconds);
        yield return Arrive(StateAt(Owner.FallPosition, leap + "_02"));
    }

    /// <summary>Knocks the attacker back to its landing position after a counter-attack has hit it.</summary>
    protected IEnumerator CounterBackward()
    {
        yield return Answered();
        if (Owner.IsDead) yield break;
        Camera?.StartRouteBackwardMovement();
        Route.WeaponBackwardCounterFallPredictive(Place, Owner.FallPosition);
        var isNear = Route.ForwardState == RouteState_Forward.RouteDetect_ForwardHit;
        var state = isNear ? StateAt(Owner.FallPosition, "BeatenS02") : "CounterFall01_03";
        Model.PlayAnimation(state);
        Start(TurnTo(counterAttackInfo!.enemy!.Position - Owner.FallPosition, KnockbackSeconds));
        yield return Walk(Route.backwardRealPoint_Enemies[0][0], KnockbackSeconds);
        yield return isNear ? Wait.Seconds(GetAnimatorStateLength(state) - KnockbackSeconds) : Arrive("CounterFall01_04");
    }

    /// <summary>Turns the attacker's back toward its landing position, as preparation for a leap backward.</summary>
    protected IEnumerator TurnAway(string state)
    {
        if (Stay()) yield break;
        Model.SetTrigger(state);
        yield return TurnTo(Place - Owner.FallPosition, GetAnimatorStateLength(state));
    }
}
