using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Darts and blades: a few steps to where she lands, or a leap if something stands between, and at the highest point of the way she throws.</summary>
public sealed class ThrowWeapon(Character owner, ThrowWeaponConfig config) : IMovement(owner)
{
    const float LowestLeap = 0.4f, RunSpeed = 7;

    protected override IEnumerator Act()
    {
        var line = Owner.characterRoute!.backwardRealPoint_Enemies[0][0];
        var top = FindThrow(line);
        var target = firstClickEnemy.Position;

        Face(target);
        Facing(firstClickEnemy);
        yield return Pose("FarAtk01_00");
        Model.SetTrigger("FarAtk01_01");
        var seconds = GetAnimatorStateLength("FarAtk01_01");
        Start(TurnLate(target - line[top], seconds, config.attackBeforeRotatePercent * 0.01f));
        yield return Walk(line[..top], seconds);
        yield return AcupointHandle(firstAttackAction);

        // She stops only until it has left her hand.
        var (strike, leap) = IsAway(Place, target, Owner.FallPosition) ? ("FarAtk01_02", "AtkFall01") : ("FarAtk01_03", "AtkFall02");
        BeginStrike(firstAttackAction, strike);
        var thrown = Model.Animator?.TimeOf(strike, "throw") ?? 0;
        yield return Wait.Seconds(thrown);
        Start(SeeStruck());
        var follow = GetAnimatorStateLength(strike) - thrown;
        if (IsOnFoot(line) && Stay())
        {
            yield return Wait.Seconds(follow);
            yield break;
        }
        yield return RunsOn(line) ? RunOn(line[top..], follow, target) : LeapOn(line[top..], follow, target, leap + "_01");
        yield return Arrive(StateAt(Owner.FallPosition, leap + "_02"));
    }

    /// <param name="follow">Until then her arm swings on.</param>
    IEnumerator RunOn(List<Vector3> way, float follow, Vector3 target)
    {
        yield return Wait.Seconds(follow);
        Face(Owner.FallPosition);
        Model.SetTrigger("CloseRun01_02");
        yield return Walk(way, PredictivePath.minDistance * way.Count / RunSpeed);
        Start(TurnTo(target - Owner.FallPosition, LateTurn));
    }

    /// <inheritdoc cref="RunOn"/>
    IEnumerator LeapOn(List<Vector3> way, float follow, Vector3 target, string leap)
    {
        var fall = GetAnimatorStateLength(leap);
        var flight = Start(Walk(way, follow + fall));
        yield return Wait.Seconds(follow);
        Model.SetTrigger(leap);
        Start(TurnTo(target - Owner.FallPosition, fall * config.attackAfterRotatePercent * 0.01f));
        yield return Wait.Until(() => !flight.IsRunning);
    }

    /// <summary>The point of her way at which she throws: the top of a leap, or after two steps on the ground, before she has passed anybody.</summary>
    public static int FindThrow(List<Vector3> line)
    {
        const float steps = 0.7f;
        var highest = line.Max(static point => point.Y);
        var top = line.FindIndex(point => point.Y == highest);
        return Math.Max(1, IsOnFoot(line) ? Math.Min(top, (int)(steps / PredictivePath.minDistance)) : top);
    }

    /// <summary>Whether she runs to where she lands once she has thrown. What is nearer is one hop.</summary>
    public static bool RunsOn(List<Vector3> line)
    {
        const float longestHop = 1.4f;
        return IsOnFoot(line) && Tools.GetDistanceHorizon(line[FindThrow(line)], line[^1]) > longestHop;
    }

    static bool IsOnFoot(List<Vector3> line) => line.TrueForAll(point => MathF.Abs(point.Y - line[0].Y) < LowestLeap);

    /// <summary>Whether she leaps away from her target after the throw, rather than toward it or straight up.</summary>
    public static bool IsAway(Vector3 from, Vector3 target, Vector3 landing)
        => Tools.GetDistanceHorizon(from, landing) > 0.01f && Vector2.Dot(Tools.OnFloor(target - from), Tools.OnFloor(landing - from)) <= 0;

    /// <summary>What she has thrown is seen where it arrives, as long as it takes to feel it.</summary>
    IEnumerator SeeStruck()
    {
        const float flightAndPain = 0.7f;
        if (Camera is not { } eyes || !eyes.CutToStruck(Owner, firstClickEnemy)) yield break;
        try
        {
            yield return Wait.Seconds(flightAndPain);
        }
        finally
        {
            eyes.LeaveStruck();
        }
    }

    IEnumerator TurnLate(Vector3 direction, float seconds, float share)
    {
        yield return Wait.Seconds(seconds * (1 - share));
        yield return TurnTo(direction, seconds * share);
    }
}
