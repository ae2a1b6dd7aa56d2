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
        var (view, yaw) = framing.LookPast(views.victims, blow?.Yaw ?? bearing, turnsFrom: blow is null ? Pose.Yaw : null, bodies, isBlow: true, shapes: Framing.ShapesOf(actor, place, struck));
        MoveTo(framing.Fit(view, yaw, bodies, lowered: 0), ViewTime);
        clearing.Fighters = [actor, .. struck];
    }

    /// <summary>After her ultimate somebody leaps back to her place. It cuts there, near enough to see her face when she lands, and whoever is in the way fades.</summary>
    public void StartLeapHomeMovement(Character actor)
    {
        const float arc = 0.3f;
        follow = null;
        var home = Body.At(actor, actor.Position);
        var before = Vector3.Lerp(actor.Position, actor.model!.Transform.Position, arc) + Vector3.UnitY * (IMovement.HomeHeight * 4 * arc * (1 - arc));
        Body[] bodies = [home, home with { Feet = before }];
        var (view, yaw) = framing.LookPast(views.struck, bearing, turnsFrom: bearing, bodies, shapes: []);
        JumpTo(framing.Fit(view, yaw, bodies));
        clearing.Fighters = [actor];
    }
}
