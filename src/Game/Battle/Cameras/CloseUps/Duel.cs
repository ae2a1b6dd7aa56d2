namespace Kelto.BattleScene;

/// <summary>Two of whom one strikes the other. It finds from where one sees both faces from nearby.</summary>
/// <param name="place">Where she strikes from.</param>
sealed class Duel(Framing framing, Character striker, Vector3 place, Character struck)
{
    /// <summary>Farther apart, two do not fit into a picture of faces.</summary>
    public const float FarthestPair = 3.6f;

    /// <summary>How little it likes to look from where left and right change places.</summary>
    public const float OtherSide = 25;

    /// <summary>How little it likes a degree that shows more of the heroine's face, and one that shows more of her back.</summary>
    const float TowardFace = 0.5f, TowardBack = 1.6f;

    /// <summary>Where more is in the way, at least one of them cannot be seen.</summary>
    const float MostHidden = 70;

    readonly Body one = Body.At(striker, place), other = Body.Of(struck);
    readonly List<Body> shapes = Framing.ShapesOf(striker, place, [struck]);

    /// <summary>Whoever strikes runs past the other, and comes from one side.</summary>
    public bool IsPassed { get; } = striker is { IsUseUlt: true, Appearance.Passes: true };

    public bool IsNear => Vector3.Distance(one.Feet, other.Feet) <= FarthestPair + striker.ColliderRadius + struck.ColliderRadius;

    /// <summary>Of the two, it is always the companion's face that one sees more of.</summary>
    bool IsCompanion => striker.Faction == Faction.Sabrel;

    float Ahead => CameraPose.YawAlong(other.Feet - one.Feet);

    /// <summary>From where one sees both best, if possible from the side from which one looks now.</summary>
    /// <returns>Null where one of them is hidden everywhere.</returns>
    public CameraPose? FindFaces(CameraView view, float yaw)
    {
        const float leap = 0.7f;
        // An ultimate comes down from above and behind.
        var faces = Faces(striker.IsUseUlt ? leap : 0);
        var contact = Body.Contact(one, other);
        var side = IsPassed || Angles.Turn(Ahead, yaw) >= 0 ? 1 : -1;
        var aside = IsCompanion ? view.swing!.Value : 180 - view.swing!.Value;
        var ways = from climb in (float[])[0, 20]
            from swing in (float[])[0, 20, -20, 40, -40]
            from way in IsPassed ? [side] : (int[])[side, -side]
            let pose = framing.Fit(view with { raise = view.raise + climb }, Ahead + way * (aside + swing), faces, lowered: 0)
            let hidden = Obstruction(pose, one, other)
            let detour = climb * 2 + MathF.Abs(swing) * (swing > 0 == IsCompanion ? TowardFace : TowardBack) + (way == side ? 0 : OtherSide)
            select (pose, hidden, cost: detour + hidden * 2 + Obstruction(pose, contact));
        var best = ways.MinBy(static way => way.cost);
        return best.hidden > MostHidden ? null : best.pose;
    }

    /// <summary>From nearer than before, and round to the companion's face unless one of them hides the other there.</summary>
    public CameraPose ComeNearer(CameraView view, CameraPose before)
    {
        const float round = 26, closer = 0.84f, higher = 0.12f;
        if (IsPassed) return before with { Distance = before.Distance * closer, Center = before.Center + Vector3.UnitY * higher };
        var toFace = MathF.CopySign(round, Angles.Turn(Ahead, before.Yaw)) * (IsCompanion ? 1 : -1);
        var turned = From(before.Yaw + toFace);
        return Obstruction(turned, one, other) > MostHidden ? From(before.Yaw) : turned;

        CameraPose From(float yaw) => framing.Fit(view with { raise = before.Pitch }, yaw, Faces(), lowered: 0);
    }

    /// <summary>Beside her who throws, a little round to her face, and then beside whom it strikes.</summary>
    public (CameraPose Hand, CameraPose Goal) Accompany(CameraView view, CameraPose before)
    {
        const float round = 28, leap = 0.3f;
        var start = one with { Feet = one.Feet - Tools.GetDirectionHorizon(one.Feet, other.Feet) * leap };
        return (From(before.Yaw + MathF.CopySign(round, Angles.Turn(Ahead, before.Yaw)), one.Bust, start.Bust with { Signs = leap }), From(before.Yaw, FaceOf(struck, other)));

        CameraPose From(float yaw, params ReadOnlySpan<Body> bodies) => framing.Fit(view with { raise = before.Pitch }, yaw, bodies, lowered: 0);
    }

    float Obstruction(CameraPose pose, params ReadOnlySpan<Body> bodies) => framing.Obstruction(pose.Position, bodies, shapes, Framing.FadingRock);

    /// <summary>Both, with the room into which the one who is struck starts back and rears up.</summary>
    /// <param name="leap">How far above her place and behind it the blow begins.</param>
    Body[] Faces(float leap = 0)
    {
        const float recoil = 0.4f, rearing = 0.3f, lunge = 0.5f;
        var way = Tools.GetDirectionHorizon(one.Feet, other.Feet);
        if (IsPassed) return [one, one with { Feet = one.Feet - way * lunge }, other];
        var back = other with { Feet = other.Feet + way * recoil, Signs = other.Height * rearing };
        return [FaceOf(striker, one), FaceOf(striker, one with { Feet = one.Feet - way * leap }) with { Signs = leap }, FaceOf(struck, back)];
    }

    /// <summary>Foes can have their faces anywhere, and be far wider than the room that they take. Who strikes an ultimate may crouch, and is seen whole.</summary>
    static Body FaceOf(Character unit, Body body)
    {
        if (unit is { Faction: Faction.Sabrel, IsUseUlt: false }) return body.Bust;
        var shape = Body.Shape(unit);
        return body with { Radius = MathF.Max(body.Bust.Radius, shape.Radius), Height = MathF.Max(unit.ColliderHeight, shape.Height) };
    }
}
