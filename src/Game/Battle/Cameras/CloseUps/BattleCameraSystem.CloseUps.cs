namespace Kelto.BattleScene;

// This part of the class shows close-ups, for example of both faces at the moment of a strong hit. During a close-up, the normal view continues to follow the
// battle, but is not visible.
public sealed partial class BattleCameraSystem
{
    CloseUp? closeUp;

    /// <summary>
    /// The last action that had a close-up; null before the first close-up. Each action has at most one, because more changes of the view would be tiring.
    /// </summary>
    RoundAction? lastCloseUpAction;

    /// <summary>True during a close-up of attacker and target in which all other units are hidden. False during other close-ups.</summary>
    public bool IsCloseUp => closeUp is { KeepsOthersVisible: false };

    /// <summary>
    /// The unit in a close-up of only one unit: a distant target, a unit that lands, or the last defeated enemy. Null during other close-ups, and without a
    /// close-up.
    /// </summary>
    public Character? SingleUnit => closeUp?.SingleUnit;

    protected override CameraPose RenderedPose => closeUp?.RenderedPose ?? Pose;

    /// <summary>True if the player has selected double or triple speed. Close-ups would then be too short to recognise anything.</summary>
    static bool IsFastSpeed => GameTime.CurrentTimeScaleRecord > 1;

    /// <summary>Shows a close-up of the faces of attacker and target. The camera stays on its current side of the two units.</summary>
    /// <param name="position">Position from which the attacker strikes.</param>
    /// <returns>False if there is no close-up, for example because no angle shows both faces.</returns>
    public bool CutToFaces(Character attacker, Vector3 position, Character target)
    {
        // Show no close-up of a boss that attacks. It hits several units at once, and all of them must be visible.
        if (lastCloseUpAction == fight.Rules.roundAction || closeUp is { KeepsOthersVisible: true } || attacker.IsBoss || IsFastSpeed) return false;
        var (duel, isUltimate) = (new Duel(framing, attacker, position, target), attacker.IsUseUlt);
        if (!duel.IsNear || duel.FindFaces(duel.RunsPastTarget ? views.passed : isUltimate ? views.strike : views.faces, isUltimate ? playerYaw : Goal.Yaw) is not { } pose) return false;
        lastCloseUpAction = fight.Rules.roundAction;
        var faces = new CloseUp { Pose = pose };
        // Zoom in for a moment to emphasise the hit. During an ultimate, the close-up begins before the hit, so don't zoom yet.
        if (!isUltimate) faces.NarrowLens();
        CutTo(faces, attacker, target);
        if (isUltimate && !duel.RunsPastTarget && attacker.WeaponType == WeaponType.Throw) (faces.Pose, faces.Goal) = duel.GetProjectileViews(views.thrown, pose);
        return true;
    }

    /// <summary>Moves the camera together with a weapon that the attacker throws in its ultimate, from the attacker to the target.</summary>
    /// <param name="seconds">Duration of the weapon's flight, in seconds.</param>
    public void FollowProjectile(float seconds)
    {
        if (closeUp is not { Goal: { } goal, Pose: var hand } picture) return;
        picture.Goal = null;
        Tweens.Value(0, 1, seconds, fraction => picture.Pose = hand.Interpolate(goal, fraction)).With(Ease.InOutSine).For(picture);
    }

    /// <summary>
    /// Moves the camera closer to an attacker that runs past its target during its ultimate. Does nothing for other attackers. <see cref="CutNearer"/> then
    /// shows both units again.
    /// </summary>
    /// <param name="seconds">Duration of the movement, in seconds.</param>
    public void MoveToAttacker(Character attacker, float seconds)
    {
        const float near = 0.6f, toAttacker = 0.8f, aboveHip = 0.3f;
        if (closeUp is not { KeepsOthersVisible: false } picture || !attacker.Appearance.RunsPastTarget) return;
        var wide = picture.Pose;
        picture.PairPose = wide;
        var position = Body.Of(attacker).Feet;
        Tweens.Value(0, 1, seconds, fraction => picture.Pose = wide with
        {
            Center = Vector3.Lerp(wide.Center, position with { Y = attacker.Appearance.GetHipPosition().Y + aboveHip }, Ease.OutQuad.At(fraction) * toAttacker),
            Distance = wide.Distance * float.Lerp(1, near, Ease.InOutSine.At(fraction)),
        }).For(picture);
    }

    /// <summary>At the moment of the hit, lets the camera jump closer to attacker and target, and then turn slowly around them.</summary>
    public void CutNearer(Character attacker, Character target)
    {
        const float seconds = 0.2f, round = 7, nearer = 0.9f;
        if (closeUp is not { KeepsOthersVisible: false } faces) return;
        Tweens.Stop(faces);
        var near = new Duel(framing, attacker, Body.Of(attacker).Feet, target).GetCloserView(views.contact, faces.PairPose ?? faces.Pose);
        faces.Pose = near;
        Tweens.Value(0, 1, seconds, fraction => faces.Pose = near with { Yaw = near.Yaw + round * fraction, Distance = near.Distance * float.Lerp(1, nearer, fraction) }).For(faces);
        faces.NarrowLens();
        Show(Vector3.Zero);
    }

    /// <summary>Shows a boss from below in a close-up. Units in front of it are hidden.</summary>
    public void CutToBoss(Character boss)
    {
        const float rearing = 1;
        Body[] bodies = [Body.Of(boss) with { SpaceAbove = rearing }];
        var (_, yaw) = framing.FindFreeView(views.chiefUltimate, GetYaw(views.chiefUltimate, boss.Forward), currentYaw: Pose.Yaw, bodies);
        CutTo(new CloseUp { Pose = framing.Fit(views.chiefUltimate, yaw, bodies, lowered: 0) }, boss, boss);
    }

    /// <summary>Shows a close-up of the target when a projectile hits it, if attacker and target are too far apart for one view.</summary>
    /// <param name="isLast">True if the hit defeats the last unit of a side. The camera then also shows how that unit falls.</param>
    /// <returns>False if there is no close-up, because both units are already visible, or because it would be too short.</returns>
    public bool CutToTarget(Character attacker, Character target, bool isLast)
    {
        if (IsCloseUp || pursuit is not { IsTargetDistant: true }) return false;
        if (isLast) ShowLastDefeat(attacker, target);
        else CutTo(new CloseUp { Pose = FindFace(target, Body.Shape(target).WithBarSpace, views.struck), SingleUnit = target, KeepsOthersVisible = true }, target, target);
        return true;
    }

    /// <summary>
    /// Shows a close-up of a unit that lands after its ultimate, with one of its targets behind it. Also prepares the view that follows the close-up: it shows
    /// all units.
    /// </summary>
    public void CutToLanding(Character actor, IEnumerable<Character> targets)
    {
        pursuit = null;
        ShowAllUnits(ChoiceView);
        JumpTo(Goal);
        var left = targets.FirstOrDefault(unit => unit.Faction != actor.Faction && unit is { IsDead: false, model: not null });
        var pose = left is null ? FindFace(actor, Body.At(actor, actor.Position), views.landed) : FindViewOverShoulder(actor, left);
        CutTo(new CloseUp { Pose = pose, SingleUnit = actor, KeepsOthersVisible = true }, actor, actor);
        // Hide other units that would be cut off at the edge of the screen.
        obstacles.HideOthers(actor, left ?? actor, RenderedPose.Position);
    }

    /// <summary>Ends a close-up of a distant target, or of a unit that lands after its ultimate. Other close-ups continue.</summary>
    public void EndSingleCloseUp()
    {
        if (closeUp is { KeepsOthersVisible: true }) EndCloseUp();
    }

    /// <summary>Shows how the last enemy falls, together with the unit that has defeated it. Call this method in every frame.</summary>
    public void ShowLastDefeat(Character winner, Character defeated)
    {
        // Before the last hit, some units of the winning side may have been hidden. Show them again.
        obstacles.ShownUnits = null;
        var fall = closeUp is LastDefeatCloseUp { SingleUnit: var shownUnit } begun && shownUnit == defeated ? begun : StartLastDefeat(winner, defeated);
        fall.Follow();
        var bodies = fall.Bodies;
        obstacles.SeeThrough(fall.Pose.Position, [.. bodies, new Body((bodies[0].Feet + bodies[^1].Feet) / 2, 0, 1)]);
        Show(Vector3.Zero);
    }

    public void EndCloseUp()
    {
        closeUp = null;
        // Show the panels and the hidden units again now, not in the next frame. Do nothing if the player has left the battle, because there is no camera any
        // more.
        if (!MainCamera.Exists()) return;
        obstacles.ShowHidden();
        Show(Vector3.Zero);
    }

    /// <summary>
    /// Starts the close-up of the last defeated enemy. If the camera is already close to the units, it moves to the new view. Otherwise, it jumps there.
    /// </summary>
    LastDefeatCloseUp StartLastDefeat(Character winner, Character defeated)
    {
        CameraPose? before = IsCloseUp ? closeUp!.Pose : winner.IsUseUlt ? Pose : null;
        var fall = new LastDefeatCloseUp(framing, views.fall, winner, defeated, before ?? Pose, isCut: before is null);
        CutTo(fall, winner, defeated);
        return fall;
    }

    /// <summary>Returns a camera position from which the unit's face is visible and no rock hides it. The camera turns as little as possible.</summary>
    CameraPose FindFace(Character unit, Body body, CameraView view)
    {
        const float unitPenalty = 45;
        Body[] bodies = [body];
        var face = CameraPose.GetYaw(-unit.model!.Transform.Forward);
        return new[] { 35f, -35, 70, -70, 110, -110, 150, -150 }.Select(aside => framing.Fit(view, face + aside, bodies, lowered: 0))
            .MinBy(pose => MathF.Abs(Angles.Difference(face, pose.Yaw)) + MathF.Abs(Angles.Difference(Pose.Yaw, pose.Yaw)) / 3
                + framing.GetObstructionPenalty(pose.Position, bodies, []) + Mingled(pose.Position));

        // Returns a penalty for each unit directly behind the face, because on the screen the two would look like one unit. The camera uses the view with the
        // lowest penalty.
        float Mingled(Vector3 cameraPosition)
            => fight.Characters.StandingList.Count(other => other != unit && Body.Shape(unit).Hides(cameraPosition, Body.Of(other).Chest)) * unitPenalty;
    }

    /// <summary>
    /// Returns a camera position behind the shoulder of one unit, from which the other unit is visible. The camera turns as little as possible.
    /// </summary>
    CameraPose FindViewOverShoulder(Character near, Character far)
    {
        var ahead = CameraPose.GetYaw(far.Position - near.Position);
        Body[] bodies = [Body.At(near, near.Position), Body.Of(far)];
        var shapes = Framing.GetShapes(near, near.Position, [far]);
        return new[] { 62f, -62, 76, -76, 48, -48 }.Select(aside => framing.Fit(views.landed, ahead + aside, bodies, lowered: 0))
            .MinBy(pose => MathF.Abs(Angles.Difference(Pose.Yaw, pose.Yaw)) / 3 + framing.GetObstructionPenalty(pose.Position, bodies, shapes));
    }

    void CutTo(CloseUp newCloseUp, Character attacker, Character target)
    {
        closeUp = newCloseUp;
        obstacles.HideOthers(attacker, target, newCloseUp.Pose.Position, newCloseUp.KeepsOthersVisible);
        Show(Vector3.Zero);
    }
}
