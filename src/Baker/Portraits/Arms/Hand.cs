namespace Baker.Portraits;

/// <summary>A hand, drawn once: the wrist at 0,0, the fingers toward +y, the thumb on the side of -x.</summary>
/// <param name="Palm">From the wrist round the palm, or the back of the hand, and back to the wrist.</param>
/// <param name="Fingers">Each from within the palm to its tip with a corner at the joint; the little one first, since it lies behind the others.</param>
/// <param name="Thumb">From the wrist to its tip; none when it is hidden.</param>
/// <param name="Lines">Creases of the palm.</param>
sealed record Hand(Curve Palm, Curve[] Fingers, Curve? Thumb, params Curve[] Lines)
{
    /// <summary>How much larger it is on the paper: nearly as long as her face from the chin to the brows.</summary>
    public const double Size = 1.52;

    /// <summary>How broad fingers are.</summary>
    const double Finger = 8.8;

    /// <summary>The ends of fingers that reach round what stands in the hand, and lie over it.</summary>
    public Curve[] Round { get; init; } = [];

    /// <summary>Whether one sees its back, and so her nails.</summary>
    bool IsBack { get; init; }

    /// <summary>How much broader its fingers are where they are pressed.</summary>
    double Thick { get; init; } = 1;

    /// <summary>Whether the thumb lies behind the fingers.</summary>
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
            ["9.5,28 13,43! 15,52 17,60", "4.5,32 7,52! 9,63 11,73", "-2,33 -1,56! 0,68 2,79", "-8.5,31 -10,51! -10,63 -8,74"], null) { Round = ["-3,3 -14,13 -17,26! -15,36 -10,46"] },
        ["cup"] = new(inside, ["9,22 19,38! 21,50 18,60"], null) { Round = ["12,61 10,40", "3.5,65 1.5,41", "-5,64 -7,40", "-4,0 -15,8! -18,20 -14,34"] },
    };

    public static Hand Find(string name) => All.GetValueOrDefault(name) ?? throw new FormatException($"There is no hand \"{name}\"{Spelling.Hint(name, All.Keys)}");

    /// <summary>How far from the wrist a handle runs through a fist.</summary>
    public const double Grip = 32;

    /// <summary>Closed round a handle, or round nothing.</summary>
    /// <param name="handle">How many degrees that leads away from the forearm, on the side of the thumb.</param>
    /// <param name="isBack">Whether one sees the back of the hand; else it is the fingertips and the thumb over them.</param>
    public static Hand Fist(double handle, bool isBack)
    {
        // A handle runs across the fingers, or at most aslant. The knuckles stand in a bow, and the little finger is the shortest. All of it is small beside an open hand.
        var row = new V(-0.9, 0).Turned(Math.Clamp(handle - 90, -50, 50));
        V On(double a, double b) => new V(0, Grip) + row * a + row.Left * b;
        Curve Folded(double at, double knuckle, double bend) => isBack ? Curve.Through(On(at, knuckle), On(at * 0.96, bend)) : Curve.Through(On(at, bend), On(at * 0.94, bend - 23));
        var (first, last) = (On(isBack ? 18 : 15, -8), On(-14.6, -12));
        return new(Curve.Through(new V(-8, -8), new V(-8.6, 2), V.Mix(new(-9.6, 6), first, 0.5) + new V(-2, 0),
            first.Corner, On(0, -3), last.Corner, V.Mix(new(9.6, 4), last, 0.5) + new V(2.4, 0), new V(8, -8)),
            [Folded(-12, -15, 9), Folded(-4.2, -12, 13), Folded(4, -11, 14.5), Folded(12, -12, 13)],
            isBack ? Curve.Through(new V(-1, 3), On(14, -18), On(18, -6).Corner, On(16, 11))
                : Curve.Through(new V(-2, 2), On(13, -17), On(15.5, -6).Corner, On(9, 3), On(0, 9))) { IsBack = isBack, IsThumbBehind = isBack, Thick = 1.03 };
    }

    /// <summary>The shadow of the hand on what she wears.</summary>
    /// <param name="put">Where a point of it lies on the paper.</param>
    public void Cast(Ink ink, Func<V, V> put)
        => ink.Inside(Sheet.Trunk, () => ink.Soft(3, () => ink.Strokes(Parts(put).Select(static part => part.Map(static point => point + new V(6, 19))), Ink.Dusk, 0.5)));

    /// <param name="inSleeve">Whether one ends at the wrist.</param>
    public void Draw(Ink ink, Lacquer lacquer, bool isGloved, bool inSleeve, Func<V, V> put)
    {
        // One line goes round all of it.
        foreach (var part in Parts(put)) ink.Outline(part, 4, lacquer.Line, 0.1);
        var palm = Palm.Map(put);
        // Nobody sees where the arm ends.
        ink.Fill(palm, Along(-7, 5, (0, lacquer.Color, 0), (1, lacquer.Color, 1)));
        foreach (var line in Lines) ink.Brush(line.Map(put), 1.6, lacquer.Line, 0.4, opacity: 0.6);
        foreach (var digit in Digits(put)) digit.Draw(ink, lacquer, isGloved, IsBack);
        // The side of the hand turns away from the light, down to the knuckles.
        var across = put(new(5, 0)) - put(default);
        ink.Inside(palm, () => ink.TurnSkin(palm, across * -Math.Sign(Ink.Darkness(across)), lacquer, color => Along(-4, 34, (0, color, 0), (0.3, color, 1), (0.5, color, 1), (1, color, 0))));
        if (inSleeve) ink.Fill(palm, Along(3, 14, (0, lacquer.Shade, 1), (1, lacquer.Shade, 0)));
        if (isGloved)
        {
            var cuff = ((Curve)"-10,-5 0,-3 10,-5").Map(put);
            ink.Band(cuff, 8 * Size, lacquer.Line);
            ink.Band(cuff, 5 * Size, Ink.Gold);
        }

        string Along(double from, double to, params (double, string, double)[] stops) => ink.Along(put(new(0, from)), put(new(0, to)), stops);
    }

    /// <summary>The fingers that lie over what she holds.</summary>
    public void DrawRound(Ink ink, Lacquer lacquer, bool isGloved, Func<V, V> put)
    {
        foreach (var line in Round)
        {
            var digit = new Digit(line.Map(put), Finger * Size);
            ink.Outline(digit.Shape, 4, lacquer.Line, 0.1);
            digit.Draw(ink, lacquer, isGloved, IsBack);
        }
    }

    Curve[] Parts(Func<V, V> put) => [Palm.Map(put), .. Digits(put).Select(static digit => digit.Shape)];

    /// <summary>As they lie over each other.</summary>
    List<Digit> Digits(Func<V, V> put)
    {
        var all = Fingers.Select((line, i) => new Digit(line.Map(put), Finger * Thick * Size * (i == 0 ? 0.86 : 1))).ToList();
        if (Thumb is not null) all.Insert(IsThumbBehind ? 0 : all.Count, new Digit(Thumb.Map(put), Finger * Thick * Size * 1.08) { IsThumb = true });
        return all;
    }
}
