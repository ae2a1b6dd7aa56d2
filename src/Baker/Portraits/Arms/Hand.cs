namespace Baker.Portraits;

/// <summary>Shape of a hand in its own coordinates: the wrist is at (0, 0), the fingers point toward +y, and the thumb is on the side of -x.</summary>
/// <param name="Palm">Outline of the hand without fingers, starting and ending at the wrist.</param>
/// <param name="Fingers">
/// Line of each finger from the palm to its tip, with a corner at the joint. The little finger comes first because it is behind the others.
/// </param>
/// <param name="Thumb">Line of the thumb from the wrist to its tip; null if it is hidden.</param>
/// <param name="Lines">Creases on the inside of the hand.</param>
sealed record Hand(Curve Palm, Curve[] Fingers, Curve? Thumb, params Curve[] Lines)
{
    /// <summary>Scale from hand coordinates to drawing units. The hand is nearly as long as the face from the chin to the eyebrows.</summary>
    public const double Size = 1.52;

    /// <summary>Width of a finger, in hand coordinates.</summary>
    const double FingerWidth = 8.8;

    /// <summary>Lines of those fingers that are in front of the held object, from their roots to their tips.</summary>
    public Curve[] FrontFingers { get; init; } = [];

    /// <summary>True if the back of the hand is visible.</summary>
    bool IsBack { get; init; }

    /// <summary>Width of the fingers as a multiple of the usual width. In a fist, they are slightly wider, because they press against each other.</summary>
    double FingerScale { get; init; } = 1;

    /// <summary>True if the thumb is behind the fingers.</summary>
    bool IsThumbBehind { get; init; }

    static readonly Curve back = "-7.4,-8 -8.2,3 -11.5,13 -13.6,25 -12.6,37! -3,42 6,40 13.6,33! 14,21 10.6,8 7.4,-8";

    static readonly Curve inside = "-7.4,-8 -8.6,4 -12,14 -13.6,27 -12,38! 0,43 9,39 13.8,31! 13.6,16 7.4,-8";

    static readonly Hand laid = new(back,
        ["10.4,27 12.8,42! 13.6,50 15.6,58", "4.6,31 6,50! 7.5,61 10.5,71", "-2.4,32 -2.4,54! -1,66 2.5,77", "-9.2,31 -11.6,50! -11.6,61 -8.6,71"], null) { IsBack = true };

    public static readonly Dictionary<string, Hand> All = new()
    {
        ["relaxed"] = new("-7.4,-8 -8,3 -10.5,13 -12,25 -11.5,36! -3,41 5,39 12,33! 12.5,21 10,8 7.4,-8",
            ["8.6,27 10.6,41! 9.5,49 6,56", "3.6,31 5.4,49! 3.6,60 -0.5,68", "-2,32 -1.8,53! -4.6,65 -9.5,74", "-7.6,31 -10,49! -13,60 -17.5,69"],
            "-1,3 -11,15 -14.5,30! -15.2,39 -13.8,48") { IsBack = true },
        ["hip"] = laid with { Fingers = ["10.4,27 12.4,39! 12.6,46 13,52", "4.6,31 5.8,47! 6.6,56 8,64", "-2.4,32 -2.6,50! -2,60 -0.5,68", "-9.2,31 -11,47! -11,56 -9.4,64"],
            Thumb = "-1,3 -12,12 -18,20! -21,26 -22,32" },
        ["laid"] = laid,
        ["open"] = new(inside,
            ["9.5,28 15,43! 19.5,51 26,57", "4.5,32 8.5,52! 12.5,63 19,72", "-2,33 0,56! 3.5,68 10,78", "-8.5,31 -12,51! -11.5,63 -7,74"],
            "-1,3 -13,15 -22,23! -29,28 -37,31", "0,10 3,20 0,30 -8,36"),
        ["wave"] = new(inside,
            ["10,28 16,44! 18.5,53 21,62", "4.5,32 7.5,55! 8.5,67 9,78", "-2.5,33 -3,58! -2.5,71 -1.5,84", "-9,31 -13,53! -14.5,65 -14.5,77"],
            "-1,3 -13,16 -22,27! -27,35 -31,44", "0,10 4,20 1,30 -8,36"),
        ["point"] = new(back,
            ["11,31 13,45", "5,33 7,51", "-2,34 -1,54", "-9,31 -11,54! -11,68 -10,82"],
            "-1,3 -13,17 -13,32! -7,39 1,43"),
        ["chest"] = new(back,
            ["10.4,27 14.5,41! 17,49 20,56", "4.6,31 6.4,50! 6.4,61 5.6,71", "-2.4,32 -1.6,54! -2.4,66 -4,77", "-9.2,31 -12.4,50! -14.6,61 -16.5,71"],
            "-1,3 -13,15 -20.5,27! -23,36 -23,46") { IsBack = true },
        ["chin"] = new(back,
            ["10,29 10,44! 2,50 -7,50", "4.5,32 4,51! -5,57 -14,56", "-2.4,33 -5,55! -14,61 -22,61", "-9,31 -15,53! -22,65 -30,74"],
            "-1,3 -13,15 -20,28! -24,36 -27,44") { IsBack = true },
        ["hold"] = new("-7.4,-8 -7,4 -9,16 -9,30 -4,42 4,46 11,41 13,30 11,18 7.4,-8",
            ["7,32 7,48! -2,54 -12,53", "5,26 3,42! -7,47 -19,45", "3,18 -2,34! -12,38 -25,35", "0,10 -7,26! -17,29 -29,25"], null),
        ["offer"] = new(inside,
            ["9.5,28 13,43! 15,52 17,60", "4.5,32 7,52! 9,63 11,73", "-2,33 -1,56! 0,68 2,79", "-8.5,31 -10,51! -10,63 -8,74"], null) { FrontFingers = ["-3,3 -14,13 -17,26! -15,36 -10,46"] },
        ["cup"] = new(inside, ["9,22 19,38! 21,50 18,60"], null) { FrontFingers = ["12,61 10,40", "3.5,65 1.5,41", "-5,64 -7,40", "-4,0 -15,8! -18,20 -14,34"] },
    };

    public static Hand Find(string name) => All.GetValueOrDefault(name) ?? throw new FormatException($"There is no hand \"{name}\"{Spelling.Hint(name, All.Keys)}");

    /// <summary>Distance from the wrist to the handle in a fist, in hand coordinates.</summary>
    public const double Grip = 32;

    /// <summary>Returns a closed hand, around a handle or empty.</summary>
    /// <param name="handle">
    /// Angle between the forearm and the handle on the side of the thumb, in degrees. At 90, the handle lies straight across the hand.
    /// </param>
    /// <param name="isBack">True to show the back of the hand; false to show the fingertips and the thumb in front of them.</param>
    public static Hand Fist(double handle, bool isBack)
    {
        // The knuckles are in a curved row along the handle, and the little finger is the shortest. The row is tilted by at most 50 degrees, because a hand
        // can't turn farther.
        var row = new V(-0.9, 0).Rotated(Math.Clamp(handle - 90, -50, 50));
        V On(double a, double b) => new V(0, Grip) + row * a + row.TurnedLeft * b;
        Curve Folded(double at, double knuckle, double bend) => isBack ? Curve.Through(On(at, knuckle), On(at * 0.96, bend)) : Curve.Through(On(at, bend), On(at * 0.94, bend - 23));
        var (first, last) = (On(isBack ? 18 : 15, -8), On(-14.6, -12));
        return new(Curve.Through(new V(-8, -8), new V(-8.6, 2), V.Mix(new(-9.6, 6), first, 0.5) + new V(-2, 0),
            first.Corner, On(0, -3), last.Corner, V.Mix(new(9.6, 4), last, 0.5) + new V(2.4, 0), new V(8, -8)),
            [Folded(-12, -15, 9), Folded(-4.2, -12, 13), Folded(4, -11, 14.5), Folded(12, -12, 13)],
            isBack ? Curve.Through(new V(-1, 3), On(14, -18), On(18, -6).Corner, On(16, 11))
                : Curve.Through(new V(-2, 2), On(13, -17), On(15.5, -6).Corner, On(9, 3), On(0, 9))) { IsBack = isBack, IsThumbBehind = isBack, FingerScale = 1.03 };
    }

    /// <summary>Draws the shadow of the hand on the clothes.</summary>
    /// <param name="toDrawing">Converts a point from hand coordinates to drawing units.</param>
    public void CastShadow(SvgPainter svg, Func<V, V> toDrawing)
        => svg.Clipped(Sheet.BodyClip, () => svg.Blurred(3, () => svg.FillAll(Parts(toDrawing).Select(static part => part.Map(static point => point + new V(6, 19))), SvgPainter.ShadowColor, 0.5)));

    /// <summary>Draws the hand without those fingers that are in front of the held object.</summary>
    /// <param name="inSleeve">True if a sleeve ends at the wrist. It casts a shadow on the hand.</param>
    /// <param name="toDrawing">Converts a point from hand coordinates to drawing units.</param>
    public void Draw(SvgPainter svg, MaterialColors material, bool isGloved, bool inSleeve, Func<V, V> toDrawing)
    {
        // Draw the outlines of all parts first. The colors that are drawn next cover the lines between the parts.
        foreach (var part in Parts(toDrawing)) svg.Outline(part, 4, material.Outline, 0.1);
        var palm = Palm.Map(toDrawing);
        // Let the palm fade out at the wrist, so that there is no visible edge between hand and arm.
        svg.Fill(palm, Along(-7, 5, (0, material.Base, 0), (1, material.Base, 1)));
        foreach (var line in Lines) svg.Brush(line.Map(toDrawing), 1.6, material.Outline, 0.4, opacity: 0.6);
        foreach (var digit in Digits(toDrawing)) digit.Draw(svg, material, isGloved, IsBack);
        // Draw a shadow on the side of the hand that is away from the light, from the wrist to the knuckles.
        var across = toDrawing(new(5, 0)) - toDrawing(default);
        svg.Clipped(palm, () => svg.ShadeSkin(palm, across * -Math.Sign(SvgPainter.Darkness(across)), material,
            color => Along(-4, 34, (0, color, 0), (0.3, color, 1), (0.5, color, 1), (1, color, 0))));
        if (inSleeve) svg.Fill(palm, Along(3, 14, (0, material.Shade, 1), (1, material.Shade, 0)));
        if (isGloved)
        {
            var cuff = ((Curve)"-10,-5 0,-3 10,-5").Map(toDrawing);
            svg.Band(cuff, 8 * Size, material.Outline);
            svg.Band(cuff, 5 * Size, SvgPainter.Gold);
        }

        string Along(double from, double to, params (double, string, double)[] stops) => svg.LinearGradient(toDrawing(new(0, from)), toDrawing(new(0, to)), stops);
    }

    /// <summary>Draws those fingers that are in front of the held object.</summary>
    public void DrawFrontFingers(SvgPainter svg, MaterialColors material, bool isGloved, Func<V, V> toDrawing)
    {
        foreach (var line in FrontFingers)
        {
            var digit = new FingerShape(line.Map(toDrawing), FingerWidth * Size);
            svg.Outline(digit.Shape, 4, material.Outline, 0.1);
            digit.Draw(svg, material, isGloved, IsBack);
        }
    }

    Curve[] Parts(Func<V, V> toDrawing) => [Palm.Map(toDrawing), .. Digits(toDrawing).Select(static digit => digit.Shape)];

    /// <summary>Returns the fingers and the thumb in drawing order, from back to front.</summary>
    List<FingerShape> Digits(Func<V, V> toDrawing)
    {
        var all = Fingers.Select((line, i) => new FingerShape(line.Map(toDrawing), FingerWidth * FingerScale * Size * (i == 0 ? 0.86 : 1))).ToList();
        if (Thumb is not null) all.Insert(IsThumbBehind ? 0 : all.Count, new FingerShape(Thumb.Map(toDrawing), FingerWidth * FingerScale * Size * 1.08) { IsThumb = true });
        return all;
    }
}
