namespace Baker.Portraits;

/// <summary>Where the joints of an arm are, and points beside it.</summary>
sealed class Bones
{
    const double UpperArm = 190, Forearm = 170, Middle = 517;
    readonly V down, ahead;
    readonly double outside, strong, bent;

    public Bones(V shoulder, Gesture gesture, double strong)
    {
        this.strong = strong;
        var (upper, fore) = (UpperArm * gesture.Reach, Forearm * gesture.Reach * gesture.Forearm);
        var far = Math.Min(gesture.Wrist.Length, upper + fore - 1);
        Shoulder = shoulder;
        // An elbow beside her rather points back than up to her shoulder.
        var seen = gesture.Before || gesture.Elbow == Inward ? 1 : Math.Clamp(far / (0.76 * (upper + fore)), 0.87, 1);
        (upper, fore) = (upper * seen, fore * seen);
        var along = (upper * upper - fore * fore + far * far) / (2 * far);
        var way = gesture.Wrist.Unit;
        outside = gesture.Elbow;
        Wrist = shoulder + way * far;
        Elbow = shoulder + way * along + way.Left * (outside * Math.Sqrt(Math.Max(0, upper * upper - along * along)));
        (down, ahead) = ((Elbow - Shoulder).Unit, (Wrist - Elbow).Unit);
        bent = (1 - (down.X * ahead.X + down.Y * ahead.Y)) / 2;
        Point = (down - ahead + down.Left * (outside * 0.35 * Math.Max(0, 1 - 2 * bent))).Unit;
    }

    public V Shoulder { get; }
    public V Elbow { get; }
    public V Wrist { get; }

    /// <summary>Where the shoulder comes down from the neck.</summary>
    public V Top => Shoulder + new V(Inward * 34, -27);

    int Inward => Math.Sign(Middle - Shoulder.X);

    /// <summary>Where the elbow points.</summary>
    public V Point { get; }

    /// <summary>How far the forearm is turned, like the hand of a clock; 0 hangs.</summary>
    public double Turn => Math.Atan2(-ahead.X, ahead.Y) * 180 / Math.PI;

    /// <summary>The way to the side where the elbow is.</summary>
    public V Under => ahead.Left * outside;
    public double Side => outside;
    public double Raised => Math.Clamp(-ahead.Y, 0, 1);

    /// <summary>So far along the upper arm (0 to 1) or the forearm (1 to 2), and so far from the bone to the side of the elbow.</summary>
    public V At(double along, double beside) => along <= 1
        ? V.Mix(Shoulder, Elbow, along) + down.Left * (outside * strong * beside)
        : V.Mix(Elbow, Wrist, along - 1) + Under * (strong * beside);

    /// <summary>Upper arm and forearm with so much cloth over them: a muscle on each side, the blunt bone of the elbow, and a slender wrist.</summary>
    /// <param name="upper">Whether it begins at the shoulder; else a little above the elbow, where nobody sees it begin.</param>
    public Curve Shape(bool upper, bool fore, double more = 0, double full = 0, double cuff = 0)
    {
        var crease = new Knot(Elbow - Point * (15 - 5 * bent + more * 0.6), bent > 0.2);
        // Bone is round, and cloth even more so.
        var (above, below) = (Round(-1), Round(1));
        Knot[] elbow = [At(0.6, 22 + more), At(0.8, 19 + more), above, below, At(1.18, 19 + more), At(1.09, -8), crease, At(0.84, -20 - more), At(0.5, -28 - more)];
        var first = upper ? Rooted(more, [At(0.22, 31 + more), .. elbow, At(0.24, -27 - more)]) : new Area([At(0.74, 20 + more), .. elbow[1..^1], At(0.72, -23 - more)]);
        if (!fore) return first;
        return Curve.Around(first, new Area(At(0.9, 12 + more * 0.8), above, below, At(1.16, 20 + more), At(1.34, 22 + more), At(1.65, 17.5 + full), At(1.9, 13.4 + cuff), At(2.06, 11 + 1.6 * cuff),
            At(2.06, -11 - 1.6 * cuff), At(1.88, -13.4 - cuff), At(1.62, -18 - full), At(1.36, -25 - more), At(1.16, -20 - more), crease, At(0.9, 0)));

        V Round(int side) => Elbow + Point.Turned(side * outside * bent * (34 + more)) * (18 + 3 * bent + more);
    }

    /// <summary>A shape that rises over the shoulder toward the neck, and begins and ends on the side of the body, where its outline fades.</summary>
    public Area Rooted(double more, params Knot[] rest)
    {
        var (armpit, cap) = (Shoulder + new V(Inward * 29, 36), Shoulder + new V(Inward * -8, -20 - more * 0.6));
        var side = At(0, 1) - Shoulder;
        // The armpit is below the arm, however far that is raised.
        var bodyFirst = side.X * Inward * 0.5 + side.Y > 0;
        return new(bodyFirst ? [armpit, .. rest, cap, Top] : [Top, cap, .. rest, armpit]);
    }
}
