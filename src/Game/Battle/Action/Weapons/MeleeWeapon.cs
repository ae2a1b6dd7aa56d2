using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The paths to the target and back, for all weapons that strike from nearby.</summary>
public abstract class MeleeWeapon(Character owner, WeaponSpeedConfig speeds) : IMovement(owner)
{
    const float KnockbackSeconds = 0.3f;

    /// <summary>Acceleration of a fall, in world units per second squared. It is higher than in nature, so that leaps are fast.</summary>
    const float Gravity = 30;

    /// <summary>Seconds a run takes at least, so that it can be seen.</summary>
    const float ShortestRunSeconds = 0.3f;

    protected WeaponSpeedConfig Speeds => speeds;

    /// <summary>How the unit gathers speed in a run.</summary>
    protected virtual Ease RunUp => Ease.Linear;

    protected MeleeWeaponRT Route => (MeleeWeaponRT)Owner.characterRoute!;

    /// <summary>The path to the first target, in sections.</summary>
    protected List<List<Vector3>> Way => Route.forwardRealPoint_Enemies[0];

    protected bool IsAnswered => counterAttackInfo is { isTrigger: true };

    /// <summary>Returns the seconds for a section of a path, also if the speed in the files is 0 by mistake. A steep section is longer than the ground below it.</summary>
    protected static float TimeFor(List<Vector3> line, float speed)
        => MathF.Max(PredictivePath.minDistance * line.Count, Vector3.Distance(line[0], line[^1])) / MathF.Max(speed, SlowestSpeed);

    /// <summary>Returns the seconds for a leap. They depend on its height, but the unit never exceeds the speed.</summary>
    protected static float TimeForLeap(List<Vector3> line, float speed)
    {
        var top = line.Max(static point => point.Y);
        return MathF.Max(TimeFor(line, speed), MathF.Sqrt(2 * (top - line[0].Y) / Gravity) + MathF.Sqrt(2 * (top - line[^1].Y) / Gravity));
    }

    /// <summary>Returns the seconds from the start of a strike to its hit.</summary>
    protected float BlowOf(string strike) => Model.Animator?.GetMarkerTime(strike, "hit") ?? 0;

    /// <summary>Leaps from rock to rock to the target, or runs if there is no rock between.</summary>
    /// <param name="left">Seconds before the landing at which the strike takes over.</param>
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
            // Stretch the animation over the whole leap, or the unit would freeze in its last pose.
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
        var line = Route.Seen(Way[0]);
        var seconds = MathF.Max(TimeFor(line, speeds.generalMoveSpeed), ShortestRunSeconds);
        var end = RunUp.At(1 - left / seconds) * line.Count;
        Model.SetTrigger("CloseRun01_02");
        yield return Walk(line, seconds, point => Intercept(0, point) || point >= end, RunUp);
        Intercept(0, line.Count);
    }

    /// <summary>Runs to the wall and up the wall. The strike continues from there.</summary>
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

    /// <summary>Moves along a section of a path and strikes so that the hit lands on arrival.</summary>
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

    /// <summary>Returns to the landing position, on the ground or with a leap over obstacles, and turns toward the target.</summary>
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

    /// <summary>Turns the attacker's back to its landing position, for a leap backward.</summary>
    protected IEnumerator TurnAway(string state)
    {
        if (Stay()) yield break;
        Model.SetTrigger(state);
        yield return TurnTo(Place - Owner.FallPosition, GetAnimatorStateLength(state));
    }
}
