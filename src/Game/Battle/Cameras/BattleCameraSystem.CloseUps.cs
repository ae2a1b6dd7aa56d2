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
    const float Leap = 0.7f;

    /// <summary>Where more is in the way, at least one of them cannot be seen.</summary>
    const float MostHidden = 70;

    CameraPose? closeUp;

    /// <summary>From which side it looks at the last who falls.</summary>
    float fallSide;

    /// <summary>Behind whoever it looks at one sees the others, and what is told of her.</summary>
    bool isFieldSeen;

    /// <summary>Those of whom one sees less or nothing meanwhile.</summary>
    readonly List<CharacterModel> seenOtherwise = [];

    /// <summary>What has been shown so: two cuts in one attack would be restless.</summary>
    RoundAction? lastClose;

    /// <summary>It shows no more than two faces, and whatever else is drawn would hide them.</summary>
    public bool IsClose => closeUp is not null && !isFieldSeen;

    /// <summary>Whom alone it is about: somebody who is struck from afar, or the last foe, who falls.</summary>
    public Character? Portrayed { get; private set; }

    protected override CameraPose Shown => closeUp ?? Pose;

    /// <summary>Cuts to the faces of two who fight, on the side on which it is, unless others are in the way there.</summary>
    /// <returns>False where that would not be a picture of both, or too short to be understood.</returns>
    public bool CutToFaces(Character striker, Vector3 place, Character struck)
    {
        if (lastClose == fight.Rules.roundAction || isFieldSeen) return false;
        var (one, other) = (Body.At(striker, place), Body.Of(struck));
        // A chief reaches all at once, who have to be seen.
        if (striker.IsBoss || IsHurried || Vector3.Distance(one.Feet, other.Feet) > FarthestPair + striker.ColliderRadius + struck.ColliderRadius) return false;
        var faces = FacesOf(striker, one, struck, other);
        // It comes down from above.
        if (striker.IsUseUlt) faces[0] = faces[0] with { Signs = Leap };
        var (contact, shapes) = (Contact(one, other), ShapesOf(striker, place, [struck]));
        var ahead = YawAlong(one.Feet, other.Feet);
        var side = Turn(ahead, striker.IsUseUlt ? bearing : Goal.Yaw) >= 0 ? 1 : -1;
        var moment = striker.IsUseUlt ? views.strike : views.faces;
        // Of the two, it is the companion's face that one sees more of.
        var aside = striker.Faction == Faction.Sabrel ? moment.swing!.Value : 180 - moment.swing!.Value;
        var (best, least, hidden) = (default(CameraPose), float.PositiveInfinity, 0f);
        foreach (var climb in (ReadOnlySpan<float>)[0, 20])
            foreach (var swing in (ReadOnlySpan<float>)[0, 20, -20, 40, -40])
                foreach (var way in (ReadOnlySpan<int>)[side, -side])
                {
                    var view = moment with { raise = moment.raise + climb };
                    var pose = Fit(view, ahead + way * (aside + swing), faces, lowered: 0);
                    var obstruction = Obstruction(pose.Position, [one, other], shapes, FadingRock);
                    var cost = climb * 2 + MathF.Abs(swing) * (swing > 0 == (striker.Faction == Faction.Sabrel) ? TowardFace : TowardBack) + (way == side ? 0 : OtherSide)
                        + obstruction * 2 + Obstruction(pose.Position, [contact], shapes, FadingRock);
                    if (cost < least) (best, least, hidden) = (pose, cost, obstruction);
                }
        if (hidden > MostHidden) return false;
        (closeUp, lastClose) = (best, fight.Rules.roundAction);
        LeaveAlone(striker, struck);
        Show(Vector3.Zero);
        return true;
    }

    /// <summary>Looks up at a chief from the ground, with nobody before it.</summary>
    public void CutToChief(Character chief)
    {
        const float rearing = 1;
        Body[] bodies = [Body.Of(chief) with { Signs = rearing }];
        var (_, yaw) = LookPast(views.chiefUltimate, YawOf(views.chiefUltimate, chief.Forward), mayTurn: true, bodies);
        closeUp = Fit(views.chiefUltimate, yaw, bodies, lowered: 0);
        LeaveAlone(chief, chief);
        Show(Vector3.Zero);
    }

    /// <summary>The blow falls: from the same side it sees no more than the two, wherever they are by now.</summary>
    public void CutNearer(Character striker, Character struck)
    {
        if (closeUp is not { } pose || isFieldSeen) return;
        closeUp = Fit(views.faces with { raise = pose.Pitch }, pose.Yaw, FacesOf(striker, Body.Of(striker), struck, Body.Of(struck)), lowered: 0);
        Show(Vector3.Zero);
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

    /// <summary>One frame of how the last foe falls: it draws back from where it is until one sees her whole, with whoever has struck her, and goes round them slowly. Once nothing is left of her, it comes near to the other.</summary>
    public void FollowFall(Character winner, Character fallen)
    {
        const float back = 5, toWinner = 2;
        // Behind it, all come back who have won.
        fighters = null;
        Body[] bodies = fallen.Appearance.IsThere ? [Body.Of(winner), Body.Falling(fallen)] : [Body.Of(winner)];
        if (Portrayed != fallen || isFieldSeen) BeginFall(winner, fallen, bodies);
        fallSide += TurnAroundFall(fallSide, bodies) * Clock.Delta;
        var pose = closeUp!.Value.Toward(LookAtFall(fallSide, bodies), 1 - MathF.Exp((bodies.Length == 1 ? -toWinner : -back) * Clock.Delta));
        closeUp = pose;
        SeeThrough(pose.Position, [.. bodies, new Body((bodies[0].Feet + bodies[^1].Feet) / 2, 0, 1)]);
        Show(Vector3.Zero);
    }

    /// <summary>From the two faces it goes on, and from an ultimate, as what that has called up hides both on the other side. Else it cuts to the fall.</summary>
    void BeginFall(Character winner, Character fallen, Body[] bodies)
    {
        CameraPose? before = IsClose ? closeUp : winner.IsUseUlt ? Pose : null;
        var side = SideOfFall(before, bodies, ShapesOf([winner, fallen]));
        CutBack();
        (closeUp, fallSide, Portrayed) = (before ?? LookAtFall(side, bodies), side, fallen);
        LeaveAlone(winner, fallen);
    }

    CameraPose LookAtFall(float yaw, Body[] bodies) => Fit(views.fall, yaw, bodies, lowered: 0);

    /// <summary>From where both are large and nothing hides them. After a cut that is over the shoulder of the fallen one, as one sees the winner's face there, however far away she is.</summary>
    float SideOfFall(CameraPose? before, Body[] bodies, List<Body> shapes)
    {
        const float small = 40;
        var now = before ?? Pose;
        var sides = before is null ? new[] { 14f, -14, 22, -22, 32, -32, 45, -45 }.Select(aside => YawAlong(bodies[^1].Feet, bodies[0].Feet) + aside) : detours.Select(aside => now.Yaw + aside);
        return sides.MinBy(yaw =>
        {
            var pose = LookAtFall(yaw, bodies);
            return MathF.Abs(Turn(now.Yaw, yaw)) / 3 + SeenHeight(pose) * small + Obstruction(pose.Position, bodies, shapes) + Foreground(pose, bodies);
        });
    }

    /// <summary>In degrees a second, faster where one would hide the other: she can be thrown anywhere. Two who are far apart would be small from beside them.</summary>
    static float TurnAroundFall(float yaw, Body[] bodies)
    {
        const float slow = 9, wide = 35, haste = 3;
        var (winner, fallen) = (bodies[0].Feet, bodies[^1].Feet);
        if (bodies.Length == 1) return slow;
        if (Tools.GetDistanceHorizon(winner, fallen) > FarthestPair) return 0;
        var across = YawAlong(winner, fallen) + 90;
        var missing = new[] { Turn(yaw, across), Turn(yaw, across + 180) }.MinBy(MathF.Abs);
        return Math.Clamp(missing, -slow, slow) + (missing - Math.Clamp(missing, -wide, wide)) * haste;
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
        closeUp = new[] { 35f, -35, 70, -70, 110, -110, 150, -150 }.Select(aside => Fit(view, face + aside, bodies, lowered: 0))
            .MinBy(pose => MathF.Abs(Turn(face, pose.Yaw)) + MathF.Abs(Turn(Pose.Yaw, pose.Yaw)) / 3 + Obstruction(pose.Position, bodies, []) + Mingled(pose.Position));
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

    /// <summary>Leaves nobody in the picture but the two, and behind them whoever feels the same blow. Of what a stone hides one sees no outline, which would be a scrap of colour.</summary>
    void LeaveAlone(Character striker, Character struck)
    {
        var hits = fight.Rules.roundAction.attackActions.SelectMany(static action => action.damageActions).Select(static hit => hit.underer).ToHashSet();
        foreach (var unit in fight.Characters.StandingList)
        {
            if (unit.model is not { CharacterGameObject.IsDestroyed: false } model) continue;
            model.IsSeenThroughScenery = false;
            var isBehind = (isFieldSeen || (unit.Faction == struck.Faction && hits.Contains(unit))) && DistanceTo(unit) > DistanceTo(struck);
            if (unit != striker && unit != struck && !isBehind) model.EnabledRenderer(false);
            seenOtherwise.Add(model);
        }

        float DistanceTo(Character unit) => Vector3.Distance(Shown.Position, Body.Of(unit).Feet);
    }

    /// <summary>Both, with the room into which the one who is struck starts back and rears up.</summary>
    static Body[] FacesOf(Character striker, Body one, Character struck, Body other)
    {
        const float recoil = 0.4f, rearing = 0.5f;
        return [FaceOf(striker, one), FaceOf(struck, other with { Feet = other.Feet + Tools.GetDirectionHorizon(one.Feet, other.Feet) * recoil, Signs = other.Height * rearing })];
    }

    /// <summary>Foes can have their faces anywhere, and be far wider than the room that they take. Who strikes an ultimate may crouch, and is seen whole.</summary>
    static Body FaceOf(Character unit, Body body)
        => unit is { Faction: Faction.Sabrel, IsUseUlt: false } ? body.Bust : body with { Radius = MathF.Max(body.Bust.Radius, Body.Shape(unit).Radius), Height = MathF.Max(unit.ColliderHeight, Body.Shape(unit).Height) };

    public void CutBack()
    {
        (closeUp, isFieldSeen, Portrayed) = (null, false, null);
        // The panels are seen again in the same moment, unless the player has left.
        if (MainCamera == null) return;
        foreach (var model in seenOtherwise.Where(static model => !model.CharacterGameObject.IsDestroyed))
        {
            model.IsSeenThroughScenery = true;
            model.EnabledRenderer(true);
        }
        seenOtherwise.Clear();
        Show(Vector3.Zero);
    }
}
