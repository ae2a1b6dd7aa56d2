namespace Kelto.BattleScene;

// Before and after the picture of an ultimate.
public sealed partial class BattleCameraSystem
{
    /// <summary>Looks a chief in the face, before its ultimate.</summary>
    public void StartBossUseUltSkillMovement(Action? doneAction)
    {
        if (Actor is { } actor) LookAt(actor, views.chiefUltimate);
        if (doneAction is not null) MainCamera.StartRoutine(Arrive(doneAction));
    }

    /// <summary>Cuts to the face of somebody who gathers her strength, alone, and comes nearer still.</summary>
    public void StartUltimateMovement(Character actor)
    {
        const float farther = 1.25f;
        follow = null;
        Body[] bodies = [Body.Of(actor).Bust];
        var (view, yaw) = framing.LookPast(views.ultimate, YawOf(views.ultimate, actor.Forward), turnsFrom: Pose.Yaw, bodies);
        var pose = framing.Fit(view, yaw, bodies, lowered: 0);
        JumpTo(pose with { Distance = pose.Distance * farther });
        MoveTo(pose, ViewTime);
        clearing.Fighters = [actor];
        clearing.LeaveAlone(actor, actor, Pose.Position);
    }

    /// <summary>Shows all whom an ultimate is about, while its picture hides the way there, from the side from which one sees the blow: what that calls up stands behind them there.</summary>
    /// <param name="place">Where she strikes from.</param>
    public void StartUltSkillMovement(Character actor, Vector3 place, IEnumerable<Character> targets)
    {
        follow = null;
        Character[] struck = [.. targets.Distinct()];
        Body[] bodies = [Body.At(actor, place), .. struck.Select(static unit => Body.Of(unit).Struck)];
        var blow = actor.IsBoss ? null : closeUp?.Pose;
        // Whom a heroine aims at may hide others: from above one would see hats.
        var (view, yaw) = framing.LookPast(views.victims, blow?.Yaw ?? bearing, turnsFrom: blow is null ? Pose.Yaw : null,
            actor.IsBoss ? bodies : bodies[..2], [(bodies[0], bodies[1])], shapes: Framing.ShapesOf(actor, place, struck));
        MoveTo(framing.Fit(view, yaw, bodies, lowered: 0), ViewTime);
        clearing.Fighters = [actor, .. struck];
    }

    /// <summary>The blow has fallen: from nearby it draws back, and round to them, as long as everything comes down.</summary>
    public void DrawBack(float seconds)
    {
        const float nearer = 0.74f, aside = 14;
        var end = Goal;
        JumpTo(end with { Distance = end.Distance * nearer, Yaw = end.Yaw - aside });
        // Others stay hidden.
        base.MoveTo(end, seconds);
    }
}
