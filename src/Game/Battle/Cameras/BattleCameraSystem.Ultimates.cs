namespace Kelto.BattleScene;

// This part of the class selects the camera views of an ultimate, before and after the short animation that covers the screen.
public sealed partial class BattleCameraSystem
{
    /// <summary>Shows the face of a boss before its ultimate.</summary>
    /// <param name="doneAction">Called when the camera has arrived.</param>
    public void StartBossUseUltSkillMovement(Action? doneAction)
    {
        if (Actor is { } actor) LookAt(actor, views.chiefUltimate);
        if (doneAction is not null) MainCamera.StartRoutine(CallAfterMovement(doneAction));
    }

    /// <summary>Lets the camera jump to the face of a unit that prepares its ultimate, and then move closer. All other units are hidden.</summary>
    public void StartUltimateMovement(Character actor)
    {
        const float farther = 1.25f;
        pursuit = null;
        Body[] bodies = [Body.Of(actor).UpperBody];
        var (view, yaw) = framing.FindFreeView(views.ultimate, GetYaw(views.ultimate, actor.Forward), currentYaw: Pose.Yaw, bodies);
        var pose = framing.Fit(view, yaw, bodies, lowered: 0);
        JumpTo(pose with { Distance = pose.Distance * farther });
        MoveTo(pose, ViewTime);
        obstacles.ShownUnits = [actor];
        obstacles.HideOthers(actor, actor, Pose.Position);
    }

    /// <summary>Shows the attacker and all targets of an ultimate. The camera moves there while an animation covers the screen.</summary>
    /// <param name="position">Position from which the attacker strikes.</param>
    public void StartUltSkillMovement(Character actor, Vector3 position, IEnumerable<Character> targets)
    {
        pursuit = null;
        Character[] hitUnits = [.. targets.Distinct()];
        Body[] bodies = [Body.At(actor, position), .. hitUnits.Select(static unit => Body.Of(unit).WithBarSpace)];
        var closeUpPose = actor.IsBoss ? null : closeUp?.Pose;
        // For a companion's ultimate, only the attacker and the first target must be completely visible. To show all targets without overlaps, the camera would
        // have to look from far above, where no faces are visible.
        var (view, yaw) = framing.FindFreeView(views.victims, closeUpPose?.Yaw ?? playerYaw, currentYaw: closeUpPose is null ? Pose.Yaw : null,
            actor.IsBoss ? bodies : bodies[..2], [(bodies[0], bodies[1])], shapes: Framing.GetShapes(actor, position, hitUnits));
        MoveTo(framing.Fit(view, yaw, bodies, lowered: 0), ViewTime);
        obstacles.ShownUnits = [actor, .. hitUnits];
    }

    /// <summary>When an ultimate hits, lets the camera jump closer to the units and then slowly move back.</summary>
    /// <param name="seconds">Duration of the movement back, in seconds.</param>
    public void CutNearAndMoveBack(float seconds)
    {
        const float nearer = 0.74f, aside = 14;
        var end = Goal;
        JumpTo(end with { Distance = end.Distance * nearer, Yaw = end.Yaw - aside });
        // Call the method of the base class. The override in this class would show the hidden units again.
        base.MoveTo(end, seconds);
    }
}
