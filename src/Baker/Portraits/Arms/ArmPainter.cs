namespace Baker.Portraits;

/// <summary>Draws an arm from the shoulder to the fingertips, with its sleeve.</summary>
sealed class ArmPainter(Sheet sheet, V shoulder, Gesture gesture)
{
    readonly SvgPainter svg = sheet.Svg;
    readonly Sleeves sleeves = sheet.Sleeves;
    readonly ArmJoints bones = new(shoulder, gesture, sheet.Sleeves.Strong);

    /// <summary>Point at which a handle passes through the hand, in drawing units.</summary>
    public V Grip => bones.Wrist - V.FromDirection(HandRotation, Hand.Grip * Hand.Size);

    /// <summary>Rotation of the held object, in degrees clockwise; 0 points down.</summary>
    public double Handle => gesture.Handle ?? 0;

    bool IsGloved => sleeves.Glove != "";

    MaterialColors Skin => sheet.Color(IsGloved ? sleeves.Glove : "skin");

    bool IsFist => gesture.Handle is not null || gesture.Hand == "fist";

    /// <summary>
    /// Angle between the hand and the object that it holds, in degrees. If the angle is negative, the hand is drawn mirrored, so that the thumb is on its other
    /// side. An empty fist has an angle of 90 or -90.
    /// </summary>
    double HandleAngle => Math.IEEERemainder(gesture.Handle is { } handle ? handle + (IsUpright ? 180 : 0) - HandRotation : gesture.Flip ? -90 : 90, 360);

    bool IsFlipped => IsFist ? HandleAngle < 0 : gesture.Flip;

    // A fist shows its back to the viewer if its thumb is on the side of the body.
    Hand Hand => IsFist ? Hand.Fist(Math.Abs(HandleAngle), isBack: IsFlipped == sheet.IsWeaponArm) : Hand.Find(gesture.Hand);

    /// <summary>
    /// True if the thumb points to the upper end of the held object. This is the case if the object is roughly vertical, like a staff, but the forearm is not.
    /// </summary>
    bool IsUpright => Math.Cos(Handle * Math.PI / 180) > 0.5 && Math.Abs(bones.ForearmRotation) > 45;

    /// <summary>Rotation of the hand in degrees clockwise. The wrist bends so that a handle lies across the hand.</summary>
    double HandRotation => bones.ForearmRotation + gesture.Bend - (gesture.Handle is { } handle ? 26 * Math.Sin((handle - bones.ForearmRotation) * Math.PI / 90) : 0);

    /// <summary>
    /// Draws the arm and the held object. If the forearm is in front of the body, only the upper arm is drawn; <see cref="DrawOver"/> draws the rest.
    /// </summary>
    public void Draw(Mark[] held) => Draw(held, upper: true, fore: !gesture.Before);

    public void DrawOver(Mark[] held)
    {
        if (gesture.Before) Draw(held, upper: false, fore: true);
    }

    void Draw(Mark[] held, bool upper, bool fore)
    {
        svg.Clipped(Sheet.BodyClip, () => svg.CastShadow(bones.Outline(upper, fore, 8), 10, 24, SvgPainter.ShadowColor, 0.36));
        if (fore) Hand.CastShadow(svg, HandToDrawing);
        if (fore && Hand.FrontFingers.Length == 0) DrawHeld(held);
        DrawArm(upper, fore);
        if (!fore || Hand.FrontFingers.Length == 0) return;
        DrawHeld(held);
        Hand.DrawFrontFingers(svg, Skin, IsGloved, HandToDrawing);
    }

    void DrawHeld(Mark[] held)
    {
        if (held.Length > 0) svg.Group("", () => sheet.Draw(held), FormattableString.Invariant($"translate({Grip})"));
    }

    void DrawArm(bool upper, bool fore)
    {
        // A wide sleeve hides the whole arm except for the hand and the part of the forearm that comes out of it.
        if (sleeves.Cut == Cut.Wide && fore)
        {
            new HangingSleeve(sheet, bones).Draw(upper, () =>
            {
                DrawBare(upper: false, fore: true);
                DrawHand();
            });
            return;
        }
        if (sleeves.Cut != Cut.Wide) DrawBare(upper, fore);
        if (fore) DrawHand();
        new SewnSleeve(sheet, bones).Draw(upper, fore);
    }

    void DrawBare(bool upper, bool fore)
    {
        var skin = sheet.Color("skin");
        var shape = bones.Outline(upper, fore);
        svg.Shape(shape, skin, outlineWidth: 3.4, outlineColor: skin.SkinLine, fade: 0.1, below: () => svg.ShadeSkin(shape, new V(-7.5, -4.5), skin));
    }

    void DrawHand()
    {
        // When the hand is raised, a wide sleeve slides toward the elbow, so that the wrist is bare.
        var inSleeve = sleeves.Bracer != "" || (sleeves.Cut == Cut.Wide ? bones.Raised < 0.1 : sleeves.Cut != Cut.Short);
        Hand.Draw(svg, Skin, IsGloved, inSleeve && !IsGloved, HandToDrawing);
    }

    V HandToDrawing(V point) => bones.Wrist + new V(IsFlipped ? -point.X : point.X, point.Y).Rotated(HandRotation) * Hand.Size;
}
