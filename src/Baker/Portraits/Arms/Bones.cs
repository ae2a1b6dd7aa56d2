namespace Baker.Portraits;

/// <summary>Where the joints of an arm are, and points beside it.</summary>
sealed class Bones
{
    const double UpperArm = 190, Forearm = 170, Middle = 517;
    readonly V down, ahead;
    readonly double outside;

    public Bones(V shoulder, Gesture gesture)
    {
        var (upper, fore) = (UpperArm * gesture.Reach, Forearm * gesture.Reach);
        var far = Math.Min(gesture.Wrist.Length, upper + fore - 1);
        var along = (upper * upper - fore * fore + far * far) / (2 * far);
        var way = gesture.Wrist.Unit;
        outside = gesture.Elbow;
        Shoulder = shoulder;
        Wrist = shoulder + way * far;
        Elbow = shoulder + way * along + way.Left * (outside * Math.Sqrt(Math.Max(0, upper * upper - along * along)));
        (down, ahead) = ((Elbow - Shoulder).Unit, (Wrist - Elbow).Unit);
        Point = (down - ahead + down.Left * (outside * 0.35)).Unit;
        Apart = gesture.Before;
    }

    public V Shoulder { get; }
    public V Elbow { get; }
    public V Wrist { get; }

    /// <summary>Where the elbow points.</summary>
    public V Point { get; }

    /// <summary>Whether upper arm and forearm are drawn one by one, with her clothes between.</summary>
    public bool Apart { get; }

    /// <summary>How far the forearm is turned, like the hand of a clock; 0 hangs.</summary>
    public double Turn => Math.Atan2(-ahead.X, ahead.Y) * 180 / Math.PI;

    /// <summary>The way to the side where the elbow is.</summary>
    public V Under => ahead.Left * outside;
    public double Side => outside;
    public double Raised => Math.Clamp(-ahead.Y, 0, 1);

    /// <summary>So far along the upper arm (0 to 1) or the forearm (1 to 2), and so far from the bone to the side of the elbow.</summary>
    public V At(double along, double beside) => along <= 1
        ? V.Mix(Shoulder, Elbow, along) + down.Left * (outside * beside)
        : V.Mix(Elbow, Wrist, along - 1) + Under * beside;

    /// <summary>Upper arm and forearm with so much cloth over them; both go round the elbow.</summary>
    public Limb Shape(bool upper, bool fore, double more = 0, double full = 0, double cuff = 0)
    {
        var (point, crease) = (Elbow + Point * (19 + more), Elbow - Point * (13 + more * 0.6));
        V[] elbow = Apart
            ? [At(0.94, 11 + more), Elbow, At(0.94, -11 - more)]
            : [At(0.93, 18.6 + more), point, At(1.12, 10 + more * 0.8), At(1.12, 0), crease];
        V[] hand = [At(1.07, 18.6 + more), At(1.28, 18 + more), At(1.7, 12.5 + full), At(2, 8 + cuff),
            At(2, -8 - cuff), At(1.7, -12.5 - full), At(1.29, -18 - more)];
        var first = Rooted(more, [At(0.3, 25 + more), At(0.7, 20 + more), .. elbow, At(0.65, -19 - more), At(0.25, -21 - more)]);
        var second = new Area(Apart
            ? [Elbow - ahead * (16 + more * 0.6), .. hand, At(1.05, -16 - more)]
            : [At(0.88, 10 + more * 0.8), point, .. hand, crease, At(0.9, 0)]);
        return upper && fore ? new(first, second) : new(upper ? first : second);
    }

    /// <summary>A shape round the shoulder that begins and ends on the side of the body, where its outline fades.</summary>
    public Curve Rooted(double more, params V[] rest)
    {
        var (top, one, other) = (Shoulder - down * (17 + more * 0.6), At(0, 24 + more), At(0, -20 - more));
        return new Area(BodyBeyond(1) ? [one, .. rest, other, top] : [top, one, .. rest, other]);
    }

    /// <summary>The middle of where the arm grows out of the body.</summary>
    public V Root => At(0, BodyBeyond(1) ? 18 : -18) - down * 6;

    bool BodyBeyond(double side) => (At(0, side) - Shoulder).X * (Shoulder.X - Middle) < 0;
}
