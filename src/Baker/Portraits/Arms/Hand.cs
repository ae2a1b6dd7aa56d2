namespace Baker.Portraits;

/// <summary>A hand, drawn once: the wrist at 0,0, the fingers toward +y, the thumb on the side of -x.</summary>
/// <param name="Palm">From the wrist round the palm, or the back of the hand, and back to the wrist.</param>
/// <param name="Fingers">Each from its knuckle to its tip with a corner at the joint; the little one first, since it lies behind the others.</param>
/// <param name="Thumb">Lies before the palm; none when it is hidden.</param>
/// <param name="Lines">Creases of the palm.</param>
sealed record Hand(Curve Palm, Curve[] Fingers, Curve? Thumb, params Curve[] Lines)
{
    /// <summary>How much larger it is on the paper: nearly as long as her face from the chin to the brows.</summary>
    public const double Size = 1.52;

    /// <summary>How broad fingers are, and how long one seems at most that is bent back at the joint in its middle.</summary>
    const double Finger = 10.4, Bent = 29;

    /// <summary>Whether the fingers lie before the palm.</summary>
    bool IsClosed { get; init; }

    static readonly Curve back = "-7.4,-8 -8.6,2 -12,12 -15.5,26 -15,38! -4,43 7,41 15,34! 14.5,20 10.5,6 7.4,-8";

    static readonly Hand laid = new("-7.4,-8 -9,3 -14.5,12 -17,24 -15,34! -4,38 7,36 15.5,30! 14.5,17 10.5,5 7.4,-8",
        ["12.5,27 15,42! 17,52 20,61", "6,33 8,53! 10,64 14,74", "-2,35 -1,55! 2,68 7,79", "-10.5,31 -14,50! -13,63 -9,74"], null);

    public static readonly Dictionary<string, Hand> All = new()
    {
        ["relaxed"] = new(back,
            ["12,31 14,46! 11,57 6,66", "7,36 7,56! 3,68 -2,77", "-1,38 -2,58! -6,70 -11,80", "-9,34 -13,51! -17,63 -22,73"],
            "-5,6 -15,20! -18,34 -17,47"),
        ["hip"] = laid with { Thumb = "-7,9 -18,17! -25,26 -27,36" },
        ["laid"] = laid,
        ["open"] = new("-7.4,-8 -9,5 -13,16 -14,30 -12,40! 0,44 9,40 14.5,33! 12.5,14 7.4,-8",
            ["10,31 17,46! 23,55 30,61", "5,36 9,56! 14,68 21,77", "-1,38 1,59! 6,72 13,82", "-8,35 -12,54! -11,67 -7,78"],
            "-5,8 -17,18! -26,27 -36,33", "3,12 -1,24 -9,31"),
        ["wave"] = new("-7.4,-8 -9,4 -14,16 -16,30 -14,41! 0,45 10,42 16,34! 13,12 7.4,-8",
            ["12,32 18,47! 21,58 24,68", "5,37 6,59! 6.5,72 6.5,84", "-3,38 -3,61! -2,75 -1,88", "-10,35 -15,55! -17,68 -17,80"],
            "-5,8 -18,18! -27,28 -33,40", "2,10 3,20 -1,29 -10,34"),
        ["point"] = new(back,
            ["11,31 13,45", "5,35 7,52", "-2,36 -1,55", "-10,34 -11,56! -11,70 -10,84"],
            "-5,7 -15,20! -12,35 -1,43"),
        ["chest"] = new(back,
            ["12,32 13,48! 12,58 10,67", "5,37 5.5,58! 4.5,70 3,81", "-3,38 -3,60! -4.5,73 -6,85", "-10,35 -14,54! -17,66 -19,77"],
            "-5,7 -17,20! -22,34 -22,47"),
        ["chin"] = new(back,
            ["10,31 10,44! 2,50 -7,50", "5,36 4,51! -5,57 -14,56", "-2,38 -5,55! -14,61 -22,61", "-9,35 -15,53! -22,65 -30,74"],
            "-5,8 -15,18! -22,29 -27,42"),
        ["hold"] = new("-7.4,-8 -7,4 -9,16 -9,30 -4,42 4,46 11,41 13,30 11,18 7.4,-8",
            ["7,32 7,48! -2,54 -12,53", "5,26 3,42! -7,47 -19,45", "3,18 -2,34! -12,38 -25,35", "0,10 -7,26! -17,29 -29,25"], null),
        ["fist"] = Fist(90),
    };

    public static Hand Find(string name) => All.GetValueOrDefault(name) ?? throw new FormatException($"There is no hand \"{name}\"{Spelling.Hint(name, All.Keys)}");

    /// <summary>How far from the wrist a handle runs through a fist.</summary>
    public const double Grip = 32;

    /// <summary>Closed round a handle that leads so many degrees away from the forearm; the thumb is on that side.</summary>
    public static Hand Fist(double handle)
    {
        var turn = handle * Math.PI / 180;
        var lengthwise = 1 - Math.Abs(Math.Sin(turn));
        var along = new V(-Math.Sin(turn), Math.Cos(turn));
        // A handle that runs back along the forearm looks best held from its other end.
        if (along.Y < -0.3) along *= -1;
        var across = along.Left * (along.Left.Y > 0.2 ? -1 : 1);
        V On(double a, double b) => new V(0, Grip) + along * a + across * b;
        // The knuckles stand in a slanting row, and the little finger is the shortest.
        Curve Folded(double at, double knuckle, double tip) => Curve.Through(On(at, -knuckle), On(at * 0.9, tip));
        return new(
            Hull(new(-7.4, -8), new(7.4, -8), new(-7.4, 3), new(7.4, 3), On(-14, -6), On(-12, -10), On(10, -13), On(16, -10), On(16, 4), On(-13, 6), On(-8, 13), On(10, 14)),
            [Folded(-13, 13, 7), Folded(-4.6, 16.5, 9), Folded(4.6, 18, 10), Folded(13.6, 17, 9)],
            Curve.Through(On(4 - 12 * lengthwise, 24 - 11 * lengthwise), On(13 - 5 * lengthwise, 12 + lengthwise), On(10 + 3 * lengthwise, 1 + 3 * lengthwise), On(4 + 4 * lengthwise, -7 + lengthwise))) { IsClosed = true };
    }

    /// <summary>The line round all points, from the left of the wrist to its right.</summary>
    static Curve Hull(V left, V right, params V[] others)
    {
        List<V> line = [left];
        while (line[^1] != right)
        {
            var at = line[^1];
            bool Outside(V p, V best) => (best - at).X * (p - at).Y - (best - at).Y * (p - at).X > 0;
            line.Add(others.Append(right).Where(p => p != at).Aggregate((best, p) => Outside(p, best) ? p : best));
        }
        return Curve.Through([.. line]);
    }

    /// <summary>Puts the hand somewhere: turned like the hand of a clock, and turned over for the other side.</summary>
    public void Draw(Ink ink, Lacquer lacquer, bool isGloved, V at, double turn, bool mirrored)
    {
        var side = mirrored ? -1 : 1;
        V Put(V p) => at + new V(side * p.X, p.Y).Turned(turn) * Size;

        var (palm, across) = (Palm.Map(Put), new V(1, 0).Turned(turn));
        Curve[] fingers = [.. Fingers.Select((line, i) => Shape(line, i == 0 ? 0.86 : 1).Map(Put))];
        Curve[] thumb = Thumb is null ? [] : [Shape(Thumb, 1.15).Map(Put)];
        // One line goes round all of it.
        ink.Outline(palm, 6, lacquer.Line, 0.1);
        foreach (var part in fingers.Concat(thumb)) ink.Outline(part, 6, lacquer.Line);
        if (!IsClosed) foreach (var finger in fingers) Draw(finger);
        // Nobody sees where the arm ends.
        ink.Fill(palm, ink.Along(Put(new(0, -7)), Put(new(0, 5)), (0, lacquer.Color, 0), (1, lacquer.Color, 1)));
        Shade(palm, across * (-9 * Ink.Darkness(across)));
        foreach (var line in Lines) ink.Brush(line.Map(Put), 1.6, lacquer.Line, 0.4, opacity: 0.6);
        if (IsClosed) foreach (var finger in fingers) Draw(finger);
        foreach (var part in thumb) Draw(part);
        if (isGloved)
        {
            var cuff = ((Curve)"-10,-5 0,-3 10,-5").Map(Put);
            ink.Band(cuff, 8 * Size, lacquer.Line);
            ink.Band(cuff, 5 * Size, Ink.Gold);
        }

        void Draw(Curve finger)
        {
            ink.Fill(finger, lacquer.Color);
            Shade(finger, new(-2.4, -1.8));
            if (isGloved) ink.Inside(finger, () => ink.Rim(finger, new(-0.72, -0.7), 5, lacquer.Light, 0.7));
            ink.Brush(finger.Part(0.16, 0.84), 1.8, lacquer.Line, 0.5);
        }

        // Where the light ends, blood shines through.
        void Shade(Curve area, V moved) => ink.Inside(area, () =>
        {
            ink.Turn(area, moved * (1.35 * Size), lacquer.Ember, 0.5);
            ink.Turn(area, moved * Size, lacquer.Shade, 0.8);
        });
    }

    /// <summary>A finger along a line. It narrows from its root to a slender tip; one that is bent back is nearly as thick at both ends.</summary>
    static Curve Shape(Curve line, double broad)
    {
        var width = broad * Finger;
        var (narrower, root, tip) = line.Length < Bent ? (0.14, 0.34, 0.45) : (0.36, 0.6, 0.75);
        return new(Side(1).Concat(Side(-1).Reverse()));

        // Most of its points are at its ends, which are round.
        IEnumerable<V> Side(int side) => Enumerable.Range(0, 41).Select(i => (1 - Math.Cos(i * Math.PI / 40)) / 2)
            .Select(t => line.At(t) + line.Normal(t) * (side * 0.5 * width * (1 - narrower * t) * Round(t, root) * Round(1 - t, tip)));

        double Round(double far, double end)
        {
            var past = Math.Max(0, 1 - far * line.Length / (end * width));
            return Math.Sqrt(1 - past * past);
        }
    }
}
