namespace Baker.Portraits;

/// <summary>An arm from the shoulder to the fingertips, with its sleeve.</summary>
sealed class DrawnArm(Sheet sheet, V shoulder, Gesture gesture)
{
    readonly Ink ink = sheet.Ink;
    readonly Sleeves sleeves = sheet.Sleeves;
    readonly Bones bones = new(shoulder, gesture);

    /// <summary>Where a handle runs through her fist, and how it is turned.</summary>
    public V Grip => bones.Wrist - V.Toward(Turn, Hand.Grip * HandSize);

    public double Handle => gesture.Handle ?? 0;

    /// <summary>A fist that holds something is seen from its broad side.</summary>
    double HandSize => gesture.Handle is null ? 1.48 : 1.62;

    double Turn => bones.Turn + gesture.Bend;

    /// <summary>The arm beside her or behind her; only the upper arm when the forearm lies before her.</summary>
    public void Draw(Mark[] held) => Draw(held, upper: true, fore: !gesture.Before);

    public void DrawOver(Mark[] held)
    {
        if (gesture.Before) Draw(held, upper: false, fore: true);
    }

    void Draw(Mark[] held, bool upper, bool fore)
    {
        ink.Inside(Sheet.Trunk, () => ink.Cast(bones.Shape(upper, fore, 8), 10, 24, Ink.Dusk, 0.36));
        if (fore && held.Length > 0) ink.Group("", () => sheet.Draw(held), FormattableString.Invariant($"translate({Grip})"));
        // Of an arm in a wide sleeve one sees no more than comes out of it.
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
        ink.Piece(bones.Shape(upper, fore), skin, line: 4, around: skin.Line, root: 0.1, on: () => bones.Round(ink, skin, 20));
        if (!fore) return;
        var (elbow, point) = (bones.Elbow, bones.Point);
        ink.Brush(Curve.Through(elbow - point * 5, elbow - point * 13, bones.At(1.3, -18.5), bones.At(1.7, -12.5)), 2.6, skin.Line, 0.3);
    }

    void DrawHand()
    {
        var isGloved = sleeves.Glove != "";
        var hand = gesture.Handle is { } handle ? Hand.Fist((handle - Turn) * (gesture.Flip ? -1 : 1)) : Hand.Find(gesture.Hand);
        hand.Draw(ink, sheet.Color(isGloved ? sleeves.Glove : "skin"), isGloved, bones.Wrist, Turn, HandSize, gesture.Flip);
    }
}
