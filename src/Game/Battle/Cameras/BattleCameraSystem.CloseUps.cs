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

    /// <summary>From which side it looks at somebody alone.</summary>
    float? ownSide;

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
        var (contact, shapes) = (Contact(one, other), ShapesOf([striker, struck]));
        var ahead = Angles.FromRotation(Angles.Looking(Tools.GetDirectionHorizon(one.Feet, other.Feet))).Y;
        var side = Turn(ahead, Pose.Yaw) >= 0 ? 1 : -1;
        var (best, least, hidden) = (default(CameraPose), float.PositiveInfinity, 0f);
        foreach (var climb in (ReadOnlySpan<float>)[0, 20])
            foreach (var swing in (ReadOnlySpan<float>)[0, 20, -20, 40, -40])
                foreach (var way in (ReadOnlySpan<int>)[side, -side])
                {
                    var view = views.faces with { raise = views.faces.raise + climb };
                    var pose = Fit(view, ahead + way * (view.swing!.Value + swing), faces, lowered: 0);
                    var obstruction = Obstruction(pose.Position, faces, shapes);
                    var cost = climb + MathF.Abs(swing) * (swing > 0 == (striker.Faction == Faction.Sabrel) ? TowardFace : TowardBack) + (way == side ? 0 : OtherSide)
                        + obstruction * 2 + Obstruction(pose.Position, [contact], shapes);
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

    /// <summary>The last foe falls: it draws back from where it is until one sees her whole, with whoever has struck her, and goes round them slowly. Once nothing is left of her, it comes near to the other.</summary>
    public void FollowFall(Character winner, Character fallen)
    {
        const float pace = 5;
        // Behind it, all come back who have won.
        fighters = null;
        var isThere = fallen.model is { CharacterGameObject.IsDestroyed: false };
        // From afar it comes near to her who falls, and sees the winner behind her.
        var isApart = Vector3.Distance(Body.Of(winner).Feet, Body.Of(fallen).Feet) > FarthestPair + winner.ColliderRadius + fallen.ColliderRadius;
        if (isApart && !isThere && closeUp is not null) return;
        Body[] bodies = [.. isApart && Portrayed == fallen && !isFieldSeen ? (Body[])[] : [Body.Of(winner)], .. isThere ? (Body[])[Body.Shape(fallen).Struck, Body.Flying(fallen)] : []];
        if (Portrayed != fallen || isFieldSeen)
        {
            var before = IsClose ? closeUp : null;
            var side = ChooseSide(before);
            CutBack();
            (closeUp, ownSide, Portrayed) = (before ?? Look(side), side, fallen);
            LeaveAlone(winner, fallen);
        }
        ownSide += TurnToBeside(ownSide!.Value) * Clock.Delta;
        closeUp = closeUp!.Value.Toward(Look(ownSide!.Value), 1 - MathF.Exp(-pace * Clock.Delta));
        SeeThrough(closeUp.Value.Position, [.. bodies, new Body((Body.Of(winner).Feet + bodies[^1].Feet) / 2, 0, 1)]);
        Show(Vector3.Zero);

        CameraPose Look(float yaw) => Fit(views.fall, yaw, bodies, lowered: 0);

        // In degrees a second, faster where one would hide the other: she can be thrown anywhere.
        float TurnToBeside(float yaw)
        {
            const float slow = 9, wide = 35, haste = 3;
            var way = isThere && !isApart ? Tools.GetDirectionHorizon(Body.Of(winner).Feet, Body.Flying(fallen).Feet) : Vector3.Zero;
            if (way == Vector3.Zero) return slow;
            var across = Angles.FromRotation(Angles.Looking(way)).Y + 90;
            var missing = new[] { Turn(yaw, across), Turn(yaw, across + 180) }.MinBy(MathF.Abs);
            return Math.Clamp(missing, -slow, slow) + (missing - Math.Clamp(missing, -wide, wide)) * haste;
        }

        // From where both are large and nothing hides them. After a cut one also sees the winner's face.
        float ChooseSide(CameraPose? before)
        {
            const float small = 40;
            var face = Angles.FromRotation(Angles.Looking(Tools.GetDirectionHorizon(fallen.Position, winner.Position))).Y;
            var now = before ?? Pose;
            return (before is null ? new[] { 20f, -20, 40, -40, 65, -65, 90, -90 }.Select(aside => face + aside) : detours.Select(aside => now.Yaw + aside)).MinBy(yaw =>
            {
                var pose = Look(yaw);
                return MathF.Abs(Turn(now.Yaw, yaw)) / 3 + SeenHeight(pose) * small + Obstruction(pose.Position, bodies, ShapesOf([winner, fallen])) + Foreground(pose, bodies);
            });
        }
    }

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

        float DistanceTo(Character unit) => Vector3.Distance(closeUp!.Value.Position, Body.Of(unit).Feet);
    }

    /// <summary>Both, with the room into which the one who is struck starts back and rears up.</summary>
    static Body[] FacesOf(Character striker, Body one, Character struck, Body other)
    {
        const float recoil = 0.4f, rearing = 0.35f;
        return [FaceOf(striker, one), FaceOf(struck, other with { Feet = other.Feet + Tools.GetDirectionHorizon(one.Feet, other.Feet) * recoil, Signs = rearing })];
    }

    /// <summary>Foes can have their faces anywhere, and be far wider than the room that they take.</summary>
    static Body FaceOf(Character unit, Body body)
        => unit.Faction == Faction.Sabrel ? body.Bust : body with { Radius = MathF.Max(body.Bust.Radius, Body.Shape(unit).Radius), Height = MathF.Max(unit.ColliderHeight, Body.Shape(unit).Height) };

    public void CutBack()
    {
        (closeUp, ownSide, isFieldSeen, Portrayed) = (null, null, false, null);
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
