namespace Baker.Portraits;

/// <summary>A hand, drawn once: the wrist at 0,0, the fingers toward +y, the thumb on the side of -x.</summary>
/// <param name="Palm">From the wrist round the palm, or the back of the hand, and back to the wrist.</param>
/// <param name="Fingers">Each from its knuckle to its tip, the hindmost first.</param>
/// <param name="Thumb">Lies before the palm; none when it is hidden.</param>
/// <param name="Lines">Creases of the palm, or knuckles.</param>
sealed record Hand(Curve Palm, Curve[] Fingers, Curve? Thumb, params Curve[] Lines)
{
    const double Finger = 9;

    /// <summary>How much larger it is on the paper, and how much broader still.</summary>
    public double Size { get; private init; } = 1.5;
    double Broad { get; init; } = 1.18;

    /// <summary>Whether one sees her nails.</summary>
    bool IsFromBehind { get; init; }

    /// <summary>Whether one sees the fingers from the joint in their middle, where they bend back.</summary>
    bool IsClosed { get; init; }

    static readonly Hand spread = new("-7,-8 -9,4 -14,16 -15,28 -12,38 -2,44 9,42 14,32 12,18 8,5 7,-8",
        ["9,30 16,43 20,54 20,65", "4,34 9,50 10,64 7,76", "-2,36 1,54 2,69 -1,83", "-9,33 -9,52 -10,65 -14,77"],
        "-5,8 -14,18 -20,29 -22,41") { IsFromBehind = true };

    public static readonly Dictionary<string, Hand> All = new()
    {
        ["relaxed"] = new("-7,-8 -7,4 -10,16 -13,28 -12,40 -2,46 9,43 13,32 11,18 8,5 7,-8",
            ["9,32 11,47 11,58 7,68", "4,36 5,54 4,68 -1,80", "-2,37 -3,57 -5,71 -11,83", "-8,35 -11,52 -14,65 -20,75"],
            "-4,8 -13,21 -16,35 -13,50") { IsFromBehind = true },
        ["hip"] = spread,
        ["laid"] = spread with { Thumb = null },
        ["open"] = new("-7,-8 -8,5 -11,17 -12,30 -9,41 0,45 9,41 12,30 11,17 8,5 7,-8",
            ["8,32 13,46 18,56 26,63", "4,36 8,54 13,67 22,78", "-1,37 1,57 5,71 13,84", "-7,35 -9,54 -8,68 -2,81"],
            "-4,8 -13,18 -21,28 -31,37", "4,12 0,24 -8,31"),
        ["wave"] = new("-7,-8 -8,4 -13,17 -15,30 -14,42 0,46 13,42 15,28 12,12 7,-8",
            ["8,26 19,48 24,59 28,69", "4,28 10,57 13,71 15,84", "-2,29 -4,59 -4,75 -3,89", "-7,27 -16,53 -19,67 -20,80"],
            "-4,8 -15,20 -24,29 -35,36", "-1,8 2,18 -2,28 -11,33", "12,31 4,34 -5,39"),
        ["point"] = new("-7,-8 -7,4 -10,16 -13,28 -12,40 -2,46 9,43 13,32 11,18 8,5 7,-8",
            ["9,30 12,40 10,49", "4,34 6,47 3,56", "-2,35 -1,49 -4,59", "-8,34 -11,54 -11,70 -9,86"],
            "-5,8 -13,20 -14,33 -6,46"),
        ["chest"] = new("-7,-8 -7,4 -11,16 -14,28 -13,40 -2,46 9,43 13,32 12,18 8,5 7,-8",
            ["9,32 13,46 15,56 14,67", "4,36 7,55 8,69 6,81", "-2,37 -1,57 -1,72 -4,86", "-8,35 -11,53 -14,66 -19,78"],
            "-4,8 -14,20 -19,32 -21,46") { IsFromBehind = true },
        ["chin"] = new("-7,-8 -7,4 -11,16 -13,28 -10,40 0,46 9,42 12,32 11,18 8,5 7,-8",
            ["8,30 9,44 1,52 -8,50", "4,33 4,50 -4,57 -13,57", "-2,35 -4,54 -11,62 -20,62", "-7,34 -13,53 -21,65 -32,73"],
            "-5,8 -14,18 -22,29 -28,42"),
        ["hold"] = new("-7,-8 -7,4 -9,16 -9,30 -4,42 4,46 11,41 13,30 11,18 8,5 7,-8",
            ["7,32 7,48 -2,54 -12,53", "5,26 3,42 -7,47 -19,45", "3,18 -2,34 -12,38 -25,35", "0,10 -7,26 -17,29 -29,25"], null),
        ["fist"] = Fist(90),
    };

    public static Hand Find(string name) => All.GetValueOrDefault(name) ?? throw new FormatException($"There is no hand \"{name}\"{Spelling.Hint(name, All.Keys)}");

    /// <summary>How far from the wrist a handle runs through a fist.</summary>
    public const double Grip = 29;

    /// <summary>Closed round a handle so many degrees away from the forearm; the thumb is where the blade begins.</summary>
    public static Hand Fist(double handle)
    {
        var turn = handle * Math.PI / 180;
        var sideways = Math.Abs(Math.Sin(turn));
        var along = new V(-Math.Sin(turn), Math.Cos(turn));
        // A handle that runs back along the forearm looks best held from its other end.
        if (along.Y < -0.3) along *= -1;
        var across = along.Left * (along.Left.Y > 0.2 ? -1 : 1);
        V On(double a, double b) => new V(0, Grip) + along * a + across * b;
        // The knuckles stand in a bow, and the little finger is the shortest.
        Curve Folded(double at, double knuckle, double tip) => Curve.Through(On(at * 0.94, -knuckle), On(at - 0.6, -knuckle * 0.3), On(at, 4), On(at * 0.96 + 0.6, tip));
        var side = (along + across).X < 0 ? -1 : 1;
        return new(
            Hull(new(-7, -8), new(7, -8), new(-7.2, 4), new(7.2, 4), On(-13, -8), On(-8, -12), On(8, -12), On(13, -8), On(13, 5), On(-13, 6), On(-8, 10), On(8, 10)),
            [Folded(-13.2, 12.5, 7), Folded(-4.6, 15.5, 10), Folded(4.2, 16, 11), Folded(12.8, 13.5, 9.5)],
            Curve.Through(new V(6 * side, 8), On(3 + 9 * sideways, 13), On(8 - 1.5 * sideways, 10), On(13 - 14 * sideways, 2 + 5 * sideways))) { Size = 1.72, Broad = 1, IsClosed = true };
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
        var outlined = lacquer.Line;
        var (size, side) = (Size, mirrored ? -1 : 1);
        V Put(V p) => at + new V(side * Broad * p.X, p.Y).Turned(turn) * size;

        var palm = Palm.Map(Put);
        ink.Brush(palm, 3.6 * size, outlined, 0.5, 0.3, 0.3);
        // Nobody sees where the arm ends.
        ink.Fill(palm, ink.Along(Put(new(0, -7)), Put(new(0, 5)), (0, lacquer.Color, 0), (1, lacquer.Color, 1)));
        ink.Inside(palm, () => ink.Turn(palm, new V(-7, -5) * size, lacquer.Shade, 0.8));
        foreach (var line in Fingers) Draw(line.Map(Put), Finger * size * (line == Fingers[0] ? 0.88 : 1) * (IsClosed ? 1.1 : 1), IsClosed, IsFromBehind);
        foreach (var line in Lines) ink.Brush(line.Map(Put), 1.5 * size, outlined, 0.4, opacity: 0.55);
        if (Thumb is not null) Draw(Thumb.Map(Put), Finger * size * 1.12, false, IsFromBehind || IsClosed);
        if (isGloved)
        {
            var cuff = ((Curve)"-9,-5 0,-3 9,-5").Map(Put);
            ink.Band(cuff, 8 * size, outlined);
            ink.Band(cuff, 5 * size, Ink.Gold);
        }

        void Draw(Curve line, double width, bool isBent, bool hasNail)
        {
            double Wide(double t) => (isBent ? Bent(t, width / line.Length) : Tapered(t, width / line.Length)) * width;
            var outline = 1.15 * size;
            var longer = 1 + outline / line.Length;
            var dark = Ink.Darkness(line.Normal(0.6)) > 0 ? 1 : -1;
            var area = Shape(line, Wide);
            // The outline is the finger itself, a little larger, and heavier away from the light.
            var larger = isBent ? Shape(line.Part(1 - longer, longer), t => Wide(t) + 2 * outline)
                : Shape(line.Part(0.12, longer), t => Wide(0.12 + 0.88 * t) + 2 * outline * Math.Clamp(t * 4, 0, 1));
            ink.Fill(larger.Map(p => p + new V(0.25, 0.4) * size), outlined);
            // Blood shines through the tips.
            ink.Fill(area, isGloved ? lacquer.Color : ink.Along(line.At(0.2), line.At(1), (0, lacquer.Color, 1), (0.5, lacquer.Color, 1), (1, Lacquer.Mix(lacquer.Color, lacquer.Blood, 0.6), 1)));
            ink.Inside(area, () => ink.Brush(line.Beside(t => dark * Wide(t) * 0.43).Part(0.25, 1), width * 0.42, lacquer.Shade, 0.7, 0, 0.6));
            if (hasNail && !isGloved) ink.Brush(line.Part(1 - 0.75 * width / line.Length, 1 - 0.12 * width / line.Length), width * 0.42, Lacquer.Warm(Lacquer.Mix(lacquer.Color, lacquer.Blood, 0.25), 0.55), 0.5, 0.7, 0.6);
        }
    }

    /// <summary>The area of a stroke with most of its points at its ends, which are round.</summary>
    static Curve Shape(Curve line, Func<double, double> width)
    {
        IEnumerable<V> Side(int side) => Enumerable.Range(0, 41).Select(i => (1 - Math.Cos(i * Math.PI / 40)) / 2)
            .Select(t => line.At(t) + line.Normal(t) * (side * width(t) / 2));
        return new(Side(1).Concat(Side(-1).Reverse()));
    }

    /// <summary>A finger that is bent back is as thick at both ends.</summary>
    static double Bent(double t, double slender) => (1 - 0.1 * t) * Round(Math.Min(t, 1 - t), slender * 0.5);

    /// <summary>A finger is widest at its root, a little thicker at the joint, and long and round at the tip.</summary>
    static double Tapered(double t, double slender)
        => (Math.Min(1, 0.7 + t * 2) - 0.36 * t + 0.05 * Math.Exp(-90 * (t - 0.46) * (t - 0.46))) * Round(t, slender * 0.3) * Round(1 - t, slender * 0.62);

    /// <summary>How wide the end of a stroke is so far from it.</summary>
    static double Round(double far, double end)
    {
        var past = Math.Max(0, 1 - far / end);
        return Math.Sqrt(1 - past * past);
    }
}
