namespace Kelto.BattleScene;

// Close-ups of the camera. At the moment of a strong hit, the camera shows both faces. The normal view continues to move during this time, but is not visible.
public sealed partial class BattleCameraSystem
{
    CloseUp? closeUp;

    /// <summary>The last action with a close-up; null before the first close-up. Each action has at most one, because more cuts would be restless.</summary>
    RoundAction? lastCloseUpAction;

    /// <summary>True while a close-up shows only the attacker and the target. Everything else is hidden.</summary>
    public bool IsCloseUp => closeUp is { KeepsOthersVisible: false };

    /// <summary>
    /// The only unit in the close-up: a distant target, a unit that lands, or the last defeated enemy. Null if the close-up shows two units, and without a
    /// close-up.
    /// </summary>
    public Character? SingleUnit => closeUp?.SingleUnit;

    protected override CameraPose RenderedPose => closeUp?.RenderedPose ?? Pose;

    /// <summary>True at double and triple speed. Close-ups would be too short then.</summary>
    static bool IsFastSpeed => GameTime.CurrentTimeScaleRecord > 1;

    /// <summary>Cuts to the faces of attacker and target. The camera stays on its current side of the two units.</summary>
    /// <param name="position">Position from which the attacker strikes.</param>
    /// <returns>False if there is no close-up, because no angle shows both faces or because it would be too short.</returns>
    public bool CutToFaces(Character attacker, Vector3 position, Character target)
    {
        // Show no close-up if the attacker is a boss. It hits several units at once, and all of them must be visible.
        if (lastCloseUpAction == fight.Rules.roundAction || closeUp is { KeepsOthersVisible: true } || attacker.IsBoss || IsFastSpeed) return false;
        var (duel, isUltimate) = (new Duel(framing, attacker, position, target), attacker.IsUseUlt);
        if (!duel.IsNear || duel.FindFaces(duel.RunsPastTarget ? views.passed : isUltimate ? views.strike : views.faces, isUltimate ? playerYaw : Goal.Yaw) is not { } pose) return false;
        lastCloseUpAction = fight.Rules.roundAction;
        var faces = new CloseUp { Pose = pose };
        // Narrow the field of view for a moment if the hit happens now. This is only the case for a normal attack; an ultimate hits later.
        if (!isUltimate) faces.NarrowLens();
        CutTo(faces, attacker, target);
        if (isUltimate && !duel.RunsPastTarget && attacker.WeaponType == WeaponType.Throw) (faces.Pose, faces.Goal) = duel.GetProjectileViews(views.thrown, pose);
        return true;
    }

    /// <summary>Moves the camera together with the projectile of an ultimate, from the attacker to the target.</summary>
    /// <param name="seconds">Duration of the projectile's flight, in seconds.</param>
    public void FollowProjectile(float seconds)
    {
        if (closeUp is not { Goal: { } goal, Pose: var hand } picture) return;
        picture.Goal = null;
        Tweens.Value(0, 1, seconds, fraction => picture.Pose = hand.Interpolate(goal, fraction)).With(Ease.InOutSine).For(picture);
    }

    /// <summary>Moves the camera closer to an attacker that has run past its target. <see cref="CutNearer"/> then shows both again.</summary>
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

    /// <summary>Cuts closer to attacker and target at the moment of the hit, and then turns slowly around them.</summary>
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

    /// <summary>Cuts to a view of a boss from below. Units in front of it are hidden.</summary>
    public void CutToBoss(Character boss)
    {
        const float rearing = 1;
        Body[] bodies = [Body.Of(boss) with { SpaceAbove = rearing }];
        var (_, yaw) = framing.FindFreeView(views.chiefUltimate, GetYaw(views.chiefUltimate, boss.Forward), currentYaw: Pose.Yaw, bodies);
        CutTo(new CloseUp { Pose = framing.Fit(views.chiefUltimate, yaw, bodies, lowered: 0) }, boss, boss);
    }

    /// <summary>Cuts to the target of a projectile if attacker and target are too far apart for one view.</summary>
    /// <param name="isLast">True if the hit defeats the last unit of a side. The camera then also shows how that unit falls.</param>
    /// <returns>False if there is no cut, because both units are visible, or because the close-up would be too short.</returns>
    public bool CutToTarget(Character attacker, Character target, bool isLast)
    {
        if (IsCloseUp || pursuit is not { IsTargetDistant: true }) return false;
        if (isLast) ShowLastDefeat(attacker, target);
        else CutTo(new CloseUp { Pose = FindFace(target, Body.Shape(target).WithBarSpace, views.struck), SingleUnit = target, KeepsOthersVisible = true }, target, target);
        return true;
    }

    /// <summary>
    /// Shows how a unit lands at its position after its ultimate, with a target behind it. The normal view returns to all units during this time.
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

    /// <summary>Ends a close-up of a distant target or of a landing.</summary>
    public void EndSingleCloseUp()
    {
        if (closeUp is { KeepsOthersVisible: true }) EndCloseUp();
    }

    /// <summary>Shows the defeat of the last enemy, together with the winner. Call this method in every frame.</summary>
    public void ShowLastDefeat(Character winner, Character defeated)
    {
        // Show all units of the winning side again.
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
        // Show the panels and the hidden units again in the same frame, unless the player has left the battle.
        if (MainCamera == null) return;
        obstacles.ShowHidden();
        Show(Vector3.Zero);
    }

    /// <summary>
    /// Starts the close-up of the last defeat. If the camera is already close to the units, it moves there. Otherwise, it cuts to the new view.
    /// </summary>
    LastDefeatCloseUp StartLastDefeat(Character winner, Character defeated)
    {
        CameraPose? before = IsCloseUp ? closeUp!.Pose : winner.IsUseUlt ? Pose : null;
        var fall = new LastDefeatCloseUp(framing, views.fall, winner, defeated, before ?? Pose, isCut: before is null);
        CutTo(fall, winner, defeated);
        return fall;
    }

    /// <summary>Returns a view of a unit's face that no rock hides. It is as similar to the current view as possible.</summary>
    CameraPose FindFace(Character unit, Body body, CameraView view)
    {
        const float unitPenalty = 45;
        Body[] bodies = [body];
        var face = CameraPose.GetYaw(-unit.model!.Transform.Forward);
        return new[] { 35f, -35, 70, -70, 110, -110, 150, -150 }.Select(aside => framing.Fit(view, face + aside, bodies, lowered: 0))
            .MinBy(pose => MathF.Abs(Angles.Difference(face, pose.Yaw)) + MathF.Abs(Angles.Difference(Pose.Yaw, pose.Yaw)) / 3
                + framing.GetObstructionPenalty(pose.Position, bodies, []) + Mingled(pose.Position));

        // Returns a penalty for units directly behind the face. On the screen, they would look like a part of it.
        float Mingled(Vector3 cameraPosition)
            => fight.Characters.StandingList.Count(other => other != unit && Body.Shape(unit).Hides(cameraPosition, Body.Of(other).Chest)) * unitPenalty;
    }

    /// <summary>Returns a view over the shoulder of one unit toward another. It is as similar to the current view as possible.</summary>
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
