using System.Collections;

namespace Kelto.BattleScene;

/// <summary>What all do who have to get near: the ways to the target, and those back.</summary>
public abstract class MeleeWeapon(Character owner, WeaponSpeedConfig speeds) : IMovement(owner)
{
    const float FallBackTime = 0.3f;

    /// <summary>How fast leaps end, in units per second and second: quicker than in nature, as those who fight here are.</summary>
    const float Gravity = 30;

    /// <summary>A run that is over sooner is not seen.</summary>
    const float ShortestRun = 0.3f;

    protected WeaponSpeedConfig Speeds => speeds;

    /// <summary>How she gathers speed in a run.</summary>
    protected virtual Ease RunUp => Ease.Linear;

    protected MeleeWeaponRT Route => (MeleeWeaponRT)Owner.characterRoute!;

    /// <summary>The lines that lead to the first target.</summary>
    protected List<List<Vector3>> Way => Route.forwardRealPoint_Enemies[0];

    protected bool IsAnswered => counterAttackInfo is { isTrigger: true };

    /// <summary>The seconds for a line at a speed. A steep one is longer than the ground below it.</summary>
    protected static float TimeFor(List<Vector3> line, float speed)
        => MathF.Max(PredictivePath.minDistance * line.Count, Vector3.Distance(line[0], line[^1])) / speed;

    /// <summary>The seconds for a leap: as long as she would be in the air so high, but no faster than she is.</summary>
    protected static float TimeForLeap(List<Vector3> line, float speed)
    {
        var top = line.Max(static point => point.Y);
        return MathF.Max(TimeFor(line, speed), MathF.Sqrt(2 * (top - line[0].Y) / Gravity) + MathF.Sqrt(2 * (top - line[^1].Y) / Gravity));
    }

    /// <summary>When the blow of a strike falls.</summary>
    protected float BlowOf(string strike) => Model.Animator?.TimeOf(strike, "hit") ?? 0;

    /// <summary>Leaps from stone to stone, and up to the target.</summary>
    /// <param name="left">So many seconds before she would come down there, what follows belongs to the blow.</param>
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
            // Spread over the whole leap, or she would hang in the air in its last pose.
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

    /// <summary>Runs there, as one does with her weapon.</summary>
    IEnumerator RunForward(float left)
    {
        yield return Pose("CloseRun01_01");
        var line = Route.Seen(Way[0]);
        var seconds = MathF.Max(TimeFor(line, speeds.generalMoveSpeed), ShortestRun);
        var end = RunUp.At(1 - left / seconds) * line.Count;
        Model.SetTrigger("CloseRun01_02");
        yield return Walk(line, seconds, point => Intercept(0, point) || point >= end, RunUp);
        Intercept(0, line.Count);
    }

    /// <summary>Runs to the wall and up it. What follows belongs to the blow.</summary>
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

    /// <summary>Strikes on the run, so that the blow falls when she arrives.</summary>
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

    /// <summary>Back to where she lands, close to the ground, or with a leap over whoever stands there, her eyes on the target.</summary>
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

    /// <summary>Whoever was answered is thrown back to where she lands, once she has felt the blow.</summary>
    protected IEnumerator CounterBackward()
    {
        yield return Answered();
        if (Owner.IsDead) yield break;
        Camera?.StartRouteBackwardMovement();
        Route.WeaponBackwardCounterFallPredictive(Place, Owner.FallPosition);
        var isNear = Route.ForwardState == RouteState_Forward.RouteDetect_ForwardHit;
        var state = isNear ? StateAt(Owner.FallPosition, "BeatenS02") : "CounterFall01_03";
        Model.PlayAnimation(state);
        Start(TurnTo(counterAttackInfo!.enemy!.Position - Owner.FallPosition, FallBackTime));
        yield return Walk(Route.backwardRealPoint_Enemies[0][0], FallBackTime);
        yield return isNear ? Wait.Seconds(GetAnimatorStateLength(state) - FallBackTime) : Arrive("CounterFall01_04");
    }

    /// <summary>Turns so that she can leap backward to where she lands.</summary>
    protected IEnumerator TurnAway(string state)
    {
        if (Stay()) yield break;
        Model.SetTrigger(state);
        yield return TurnTo(Place - Owner.FallPosition, GetAnimatorStateLength(state));
    }
}
