namespace Kelto.BattleScene;

// For the moment in which a great blow falls it is right beside both faces. Meanwhile it glides on, and one sees the field again from there.
public sealed partial class BattleCameraSystem
{
    CloseUp? closeUp;

    /// <summary>What has been shown so: two cuts in one attack would be restless.</summary>
    RoundAction? lastClose;

    /// <summary>It shows no more than two faces, and whatever else is drawn would hide them.</summary>
    public bool IsClose => closeUp is { IsFieldSeen: false };

    /// <summary>Whom alone it is about: somebody who is struck from afar, or the last foe, who falls.</summary>
    public Character? Portrayed => closeUp?.Portrayed;

    protected override CameraPose Shown => closeUp?.Shown ?? Pose;

    /// <summary>Cuts would be too short to be understood.</summary>
    static bool IsHurried => GameTime.CurrentTimeScaleRecord > 1;

    /// <summary>Cuts to the faces of two who fight, on the side on which it is, unless others are in the way there.</summary>
    /// <returns>False where that would not be a picture of both, or too short to be understood.</returns>
    public bool CutToFaces(Character striker, Vector3 place, Character struck)
    {
        // A chief reaches all at once, who have to be seen.
        if (lastClose == fight.Rules.roundAction || closeUp is { IsFieldSeen: true } || striker.IsBoss || IsHurried) return false;
        var (duel, isUltimate) = (new Duel(framing, striker, place, struck), striker.IsUseUlt);
        if (!duel.IsNear || duel.FindFaces(duel.IsPassed ? views.passed : isUltimate ? views.strike : views.faces, isUltimate ? bearing : Goal.Yaw) is not { } pose) return false;
        lastClose = fight.Rules.roundAction;
        var faces = new CloseUp { Pose = pose };
        // An ultimate falls later.
        if (!isUltimate) faces.OpenLens();
        CutTo(faces, striker, struck);
        if (isUltimate && !duel.IsPassed && striker.WeaponType == WeaponType.Throw) (faces.Pose, faces.Goal) = duel.Accompany(views.thrown, pose);
        return true;
    }

    /// <summary>Her ultimate has left her hand: it goes with that.</summary>
    public void FollowThrown(float seconds)
    {
        if (closeUp is not { Goal: { } goal, Pose: var hand } picture) return;
        picture.Goal = null;
        Tweens.Value(0, 1, seconds, share => picture.Pose = hand.Toward(goal, share)).With(Ease.InOutSine).For(picture);
    }

    /// <summary>She passes her foe: it looks as high as she leaps, and comes to her while she stands still. With the blow one sees both again.</summary>
    public void ComeTo(Character striker, float seconds)
    {
        const float near = 0.6f, toHer = 0.8f, aboveHip = 0.3f;
        if (closeUp is not { IsFieldSeen: false } picture || striker.Appearance.Movement is not { Passes: true }) return;
        var wide = picture.Pose;
        picture.Wide = wide;
        var place = Body.Of(striker).Feet;
        Tweens.Value(0, 1, seconds, share => picture.Pose = wide with
        {
            Center = Vector3.Lerp(wide.Center, place with { Y = striker.Appearance.GetHipPosition().Y + aboveHip }, Ease.OutQuad.At(share) * toHer),
            Distance = wide.Distance * float.Lerp(1, near, Ease.InOutSine.At(share)),
        }).For(picture);
    }

    /// <summary>The blow falls: it cuts nearer to the two, wherever they are by now, and goes on round them.</summary>
    public void CutNearer(Character striker, Character struck)
    {
        const float seconds = 0.2f, round = 7, nearer = 0.9f;
        if (closeUp is not { IsFieldSeen: false } faces) return;
        Tweens.Stop(faces);
        var near = new Duel(framing, striker, Body.Of(striker).Feet, struck).ComeNearer(views.contact, faces.Wide ?? faces.Pose);
        faces.Pose = near;
        Tweens.Value(0, 1, seconds, share => faces.Pose = near with { Yaw = near.Yaw + round * share, Distance = near.Distance * float.Lerp(1, nearer, share) }).For(faces);
        faces.OpenLens();
        Show(Vector3.Zero);
    }

    /// <summary>Looks up at a chief from the ground, with nobody before it.</summary>
    public void CutToChief(Character chief)
    {
        const float rearing = 1;
        Body[] bodies = [Body.Of(chief) with { Signs = rearing }];
        var (_, yaw) = framing.LookPast(views.chiefUltimate, YawOf(views.chiefUltimate, chief.Forward), turnsFrom: Pose.Yaw, bodies);
        CutTo(new CloseUp { Pose = framing.Fit(views.chiefUltimate, yaw, bodies, lowered: 0) }, chief, chief);
    }

    /// <summary>Something is thrown from so far away that one sees only whom it strikes, and who stands behind her.</summary>
    /// <returns>False where both are in the picture anyway, or it would be too short to be understood.</returns>
    public bool CutToStruck(Character striker, Character struck)
    {
        if (IsClose || follow is not { IsApart: true }) return false;
        if (Impact.IsWon(struck)) FollowFall(striker, struck);
        else CutTo(new CloseUp { Pose = FindFace(struck, Body.Shape(struck).Struck, views.struck), Portrayed = struck, IsFieldSeen = true }, struck, struck);
        return true;
    }

    /// <summary>Somebody lands in her place after her ultimate, large before whom it has struck. Meanwhile it goes back to where the player sees everybody.</summary>
    public void CutToLanding(Character actor, IEnumerable<Character> struck)
    {
        follow = null;
        ShowEverybody(Wide);
        JumpTo(Goal);
        var left = struck.FirstOrDefault(unit => unit.Faction != actor.Faction && unit is { IsDead: false, model: not null });
        var pose = left is null ? FindFace(actor, Body.At(actor, actor.Position), views.landed) : FindPast(actor, left);
        CutTo(new CloseUp { Pose = pose, Portrayed = actor, IsFieldSeen = true }, actor, actor);
        // Half of a friend at the edge would disturb it.
        clearing.LeaveAlone(actor, left ?? actor, Shown.Position);
    }

    /// <summary>One has seen how she felt what was thrown, or has landed.</summary>
    public void LeaveStruck()
    {
        if (closeUp is { IsFieldSeen: true }) CutBack();
    }

    /// <summary>One frame of how the last foe falls.</summary>
    public void FollowFall(Character winner, Character fallen)
    {
        // Behind it, all come back who have won.
        clearing.Fighters = null;
        var fall = closeUp is LastFall { Portrayed: var portrayed } begun && portrayed == fallen ? begun : BeginFall(winner, fallen);
        fall.Follow();
        var bodies = fall.Bodies;
        clearing.SeeThrough(fall.Pose.Position, [.. bodies, new Body((bodies[0].Feet + bodies[^1].Feet) / 2, 0, 1)]);
        Show(Vector3.Zero);
    }

    public void CutBack()
    {
        closeUp = null;
        // The panels are seen again in the same moment, unless the player has left.
        if (MainCamera == null) return;
        clearing.BringBack();
        Show(Vector3.Zero);
    }

    /// <summary>From the two faces it goes on, and from an ultimate, as what that has called up hides both on the other side. Else it cuts to the fall.</summary>
    LastFall BeginFall(Character winner, Character fallen)
    {
        CameraPose? before = IsClose ? closeUp!.Pose : winner.IsUseUlt ? Pose : null;
        var fall = new LastFall(framing, views.fall, winner, fallen, before ?? Pose, isCut: before is null);
        CutTo(fall, winner, fallen);
        return fall;
    }

    /// <summary>From where one sees somebody in the face, no rock hides her, and she is nearly where one looks already.</summary>
    CameraPose FindFace(Character unit, Body body, CameraView view)
    {
        const float mingling = 45;
        Body[] bodies = [body];
        var face = CameraPose.YawAlong(-unit.model!.Transform.Forward);
        return new[] { 35f, -35, 70, -70, 110, -110, 150, -150 }.Select(aside => framing.Fit(view, face + aside, bodies, lowered: 0))
            .MinBy(pose => MathF.Abs(Angles.Turn(face, pose.Yaw)) + MathF.Abs(Angles.Turn(Pose.Yaw, pose.Yaw)) / 3 + framing.Obstruction(pose.Position, bodies, []) + Mingled(pose.Position));

        // Whoever stands right behind her would seem to be a part of her.
        float Mingled(Vector3 eye)
            => fight.Characters.StandingList.Count(other => other != unit && Body.Shape(unit).Hides(eye, Body.Of(other).Chest)) * mingling;
    }

    /// <summary>From a little behind her, on the side from which one looks already, so that she is larger than whom she looks at.</summary>
    CameraPose FindPast(Character near, Character far)
    {
        var ahead = CameraPose.YawAlong(far.Position - near.Position);
        Body[] bodies = [Body.At(near, near.Position), Body.Of(far)];
        var shapes = Framing.ShapesOf(near, near.Position, [far]);
        return new[] { 62f, -62, 76, -76, 48, -48 }.Select(aside => framing.Fit(views.landed, ahead + aside, bodies, lowered: 0))
            .MinBy(pose => MathF.Abs(Angles.Turn(Pose.Yaw, pose.Yaw)) / 3 + framing.Obstruction(pose.Position, bodies, shapes));
    }

    void CutTo(CloseUp picture, Character striker, Character struck)
    {
        closeUp = picture;
        clearing.LeaveAlone(striker, struck, picture.Pose.Position, picture.IsFieldSeen);
        Show(Vector3.Zero);
    }
}
