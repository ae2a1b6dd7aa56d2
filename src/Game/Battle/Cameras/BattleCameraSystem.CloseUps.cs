namespace Kelto.BattleScene;

// For the moment in which a great blow falls it is right beside both faces. Meanwhile it glides on, and one sees the field again from there.
public sealed partial class BattleCameraSystem
{
    /// <summary>Farther apart, two do not fit into a picture of faces.</summary>
    const float FarthestPair = 3.6f;

    /// <summary>How little it likes to look from where left and right change places.</summary>
    const float OtherSide = 25;

    /// <summary>How little it likes a degree that shows more of the heroine's face, and one that shows more of her back.</summary>
    const float TowardFace = 0.5f, TowardBack = 1.6f;

    /// <summary>How high over her head an ultimate can begin.</summary>
    const float Leap = 0.55f;

    /// <summary>When a great blow falls the lens is this much longer, and opens within so many seconds.</summary>
    const float LongLens = 0.78f, OpeningTime = 0.16f;

    /// <summary>Where more is in the way, at least one of them cannot be seen.</summary>
    const float MostHidden = 70;

    CameraPose? closeUp;

    /// <summary>How far the lens has opened since the blow, from 0 to 1.</summary>
    float opened = 1;

    /// <summary>Behind whoever it looks at one sees the others, and what is told of her.</summary>
    bool isFieldSeen;

    /// <summary>What has been shown so: two cuts in one attack would be restless.</summary>
    RoundAction? lastClose;

    /// <summary>It shows no more than two faces, and whatever else is drawn would hide them.</summary>
    public bool IsClose => closeUp is not null && !isFieldSeen;

    /// <summary>Whom alone it is about: somebody who is struck from afar, or the last foe, who falls.</summary>
    public Character? Portrayed { get; private set; }

    protected override CameraPose Shown => closeUp is { } pose ? pose with { FieldOfView = pose.FieldOfView * float.Lerp(LongLens, 1, Ease.OutCubic.At(opened)) } : Pose;

    /// <summary>Cuts would be too short to be understood.</summary>
    static bool IsHurried => GameTime.CurrentTimeScaleRecord > 1;

    /// <summary>Cuts to the faces of two who fight, on the side on which it is, unless others are in the way there.</summary>
    /// <returns>False where that would not be a picture of both, or too short to be understood.</returns>
    public bool CutToFaces(Character striker, Vector3 place, Character struck)
    {
        // A chief reaches all at once, who have to be seen.
        if (lastClose == fight.Rules.roundAction || isFieldSeen || striker.IsBoss || IsHurried) return false;
        var (one, other) = (Body.At(striker, place), Body.Of(struck));
        if (Vector3.Distance(one.Feet, other.Feet) > FarthestPair + striker.ColliderRadius + struck.ColliderRadius) return false;
        var (pose, hidden) = FindFaces(striker, one, struck, other);
        if (hidden > MostHidden) return false;
        (closeUp, lastClose, opened) = (pose, fight.Rules.roundAction, striker.IsUseUlt ? 1 : 0);
        LeaveAlone(striker, struck);
        Show(Vector3.Zero);
        return true;
    }

    /// <summary>From where one sees both faces best, and how much of them is hidden even there.</summary>
    (CameraPose Pose, float Hidden) FindFaces(Character striker, Body one, Character struck, Body other)
    {
        var (isCompanion, view, faces) = (striker.Faction == Faction.Sabrel, striker.IsUseUlt ? views.strike : views.faces, FacesOf(striker, one, struck, other));
        // It comes down from above.
        if (striker.IsUseUlt) faces[0] = faces[0] with { Signs = Leap };
        var (contact, shapes, ahead) = (Contact(one, other), Framing.ShapesOf(striker, one.Feet, [struck]), YawAlong(one.Feet, other.Feet));
        var side = Angles.Turn(ahead, striker.IsUseUlt ? bearing : Goal.Yaw) >= 0 ? 1 : -1;
        // Of the two, it is the companion's face that one sees more of.
        var aside = isCompanion ? view.swing!.Value : 180 - view.swing!.Value;
        var ways = from climb in (float[])[0, 20]
            from swing in (float[])[0, 20, -20, 40, -40]
            from way in (int[])[side, -side]
            let pose = framing.Fit(view with { raise = view.raise + climb }, ahead + way * (aside + swing), faces, lowered: 0)
            let hidden = framing.Obstruction(pose.Position, [one, other], shapes, Framing.FadingRock)
            let detour = climb * 2 + MathF.Abs(swing) * (swing > 0 == isCompanion ? TowardFace : TowardBack) + (way == side ? 0 : OtherSide)
            select (pose, hidden, cost: detour + hidden * 2 + framing.Obstruction(pose.Position, [contact], shapes, Framing.FadingRock));
        var best = ways.MinBy(static way => way.cost);
        return (best.pose, best.hidden);
    }

    /// <summary>Looks up at a chief from the ground, with nobody before it.</summary>
    public void CutToChief(Character chief)
    {
        const float rearing = 1;
        Body[] bodies = [Body.Of(chief) with { Signs = rearing }];
        var (_, yaw) = framing.LookPast(views.chiefUltimate, YawOf(views.chiefUltimate, chief.Forward), turnsFrom: Pose.Yaw, bodies);
        closeUp = framing.Fit(views.chiefUltimate, yaw, bodies, lowered: 0);
        LeaveAlone(chief, chief);
        Show(Vector3.Zero);
    }

    /// <summary>The blow falls: it cuts nearer to the two, wherever they are by now, and round to the companion's face unless one of them hides the other there.</summary>
    public void CutNearer(Character striker, Character struck)
    {
        const float round = 26;
        if (closeUp is not { } pose || isFieldSeen) return;
        var (one, other) = (Body.Of(striker), Body.Of(struck));
        var (faces, shapes) = (FacesOf(striker, one, struck, other), Framing.ShapesOf(striker, one.Feet, [struck]));
        var toFace = MathF.CopySign(round, Angles.Turn(YawAlong(one.Feet, other.Feet), pose.Yaw)) * (striker.Faction == Faction.Sabrel ? 1 : -1);
        var nearer = From(toFace);
        (closeUp, opened) = (framing.Obstruction(nearer.Position, [one, other], shapes, Framing.FadingRock) > MostHidden ? From(0) : nearer, 0);
        Show(Vector3.Zero);

        CameraPose From(float turn) => framing.Fit(views.contact with { raise = pose.Pitch }, pose.Yaw + turn, faces, lowered: 0);
    }

    /// <summary>Something is thrown from so far away that one sees only whom it strikes, and who stands behind her.</summary>
    /// <returns>False where both are in the picture anyway, or it would be too short to be understood.</returns>
    public bool CutToStruck(Character striker, Character struck)
    {
        if (IsClose || follow is not { IsApart: true }) return false;
        if (Impact.IsWon(struck)) FollowFall(striker, struck);
        else CutToOne(struck, views.struck);
        return true;
    }

    /// <summary>She has felt what was thrown.</summary>
    public void LeaveStruck()
    {
        if (isFieldSeen) CutBack();
    }

    /// <summary>The way in which one looks from one place to another.</summary>
    static float YawAlong(Vector3 from, Vector3 to) => Angles.FromRotation(Angles.Looking(Tools.GetDirectionHorizon(from, to))).Y;

    /// <summary>Looks somebody in the face, from where no rock hides her.</summary>
    void CutToOne(Character unit, CameraView view)
    {
        const float mingling = 45;
        Body[] bodies = [Body.Shape(unit).Struck];
        var face = Angles.FromRotation(Angles.Looking(-unit.model!.Transform.Forward)).Y;
        CutBack();
        closeUp = new[] { 35f, -35, 70, -70, 110, -110, 150, -150 }.Select(aside => framing.Fit(view, face + aside, bodies, lowered: 0))
            .MinBy(pose => MathF.Abs(Angles.Turn(face, pose.Yaw)) + MathF.Abs(Angles.Turn(Pose.Yaw, pose.Yaw)) / 3 + framing.Obstruction(pose.Position, bodies, []) + Mingled(pose.Position));
        (isFieldSeen, Portrayed) = (true, unit);
        LeaveAlone(unit, unit);
        Show(Vector3.Zero);

        // Whoever stands right behind her would seem to be a part of her.
        float Mingled(Vector3 eye) => fight.Characters.StandingList.Count(other => other != unit && Body.Shape(unit).Hides(eye, Body.Of(other).Chest)) * mingling;
    }

    /// <summary>Where the weapon meets whoever is struck.</summary>
    static Body Contact(Body striker, Body struck)
    {
        const float width = 0.3f, height = 1.2f;
        var way = Tools.GetDirectionHorizon(struck.Feet, striker.Feet);
        return new Body(struck.Feet + way * MathF.Min(struck.Radius, Vector3.Distance(striker.Feet, struck.Feet) / 2), width, height);
    }

    /// <summary>Both, with the room into which the one who is struck starts back and rears up.</summary>
    static Body[] FacesOf(Character striker, Body one, Character struck, Body other)
    {
        const float recoil = 0.4f, rearing = 0.3f;
        return [FaceOf(striker, one), FaceOf(struck, other with { Feet = other.Feet + Tools.GetDirectionHorizon(one.Feet, other.Feet) * recoil, Signs = other.Height * rearing })];
    }

    /// <summary>Foes can have their faces anywhere, and be far wider than the room that they take. Who strikes an ultimate may crouch, and is seen whole.</summary>
    static Body FaceOf(Character unit, Body body)
        => unit is { Faction: Faction.Sabrel, IsUseUlt: false } ? body.Bust : body with { Radius = MathF.Max(body.Bust.Radius, Body.Shape(unit).Radius), Height = MathF.Max(unit.ColliderHeight, Body.Shape(unit).Height) };

    public void CutBack()
    {
        (closeUp, isFieldSeen, Portrayed, opened) = (null, false, null, 1);
        // The panels are seen again in the same moment, unless the player has left.
        if (MainCamera == null) return;
        BringBack();
        Show(Vector3.Zero);
    }
}
