using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Darts and blades: a few steps to where she lands, or a leap if something stands between, and at the highest point of the way she throws.</summary>
public sealed class ThrowWeapon(Character owner, ThrowWeaponConfig config) : IMovement(owner)
{
    protected override IEnumerator Act()
    {
        var line = Owner.characterRoute!.backwardRealPoint_Enemies[0][0];
        var highest = line.Max(static point => point.Y);
        var top = Math.Max(1, line.FindIndex(point => point.Y == highest));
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
        Camera?.StartAttackPointMovement();
        BeginStrike(firstAttackAction, strike);
        var thrown = Model.Animator?.TimeOf(strike, "throw") ?? 0;
        yield return Wait.Seconds(thrown);
        Start(SeeStruck());
        var (follow, fall) = (GetAnimatorStateLength(strike) - thrown, GetAnimatorStateLength(leap + "_01"));
        var way = Start(Walk(line[top..], follow + fall));
        yield return Wait.Seconds(follow);
        Model.SetTrigger(leap + "_01");
        Start(TurnTo(target - Owner.FallPosition, fall * config.attackAfterRotatePercent * 0.01f));
        yield return Wait.Until(() => !way.IsRunning);
        yield return Arrive(StateAt(Owner.FallPosition, leap + "_02"));
    }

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
