namespace Baker.Portraits;

/// <summary>
/// Position of an arm and its hand. The values describe the free arm, on the right side of the drawing; <see cref="Mirrored"/> mirrors them for the weapon arm.
/// </summary>
/// <param name="Wrist">Position of the wrist relative to the shoulder, in drawing units.</param>
/// <param name="Elbow">Side of the arm to which the elbow bends, seen from the shoulder toward the hand: 1 is left, -1 is right.</param>
/// <param name="Hand">Name of the hand's shape, a key of <see cref="Portraits.Hand.All"/>.</param>
/// <param name="Bend">Rotation of the hand relative to the forearm, in degrees clockwise.</param>
/// <param name="Flip">True to mirror the hand, so that the thumb is on its other side.</param>
/// <param name="Reach">Visible length of the arm as a fraction of its full length. An arm that points toward the viewer looks shorter than 1.</param>
/// <param name="Forearm">Visible length of the forearm as a multiple of the usual length.</param>
/// <param name="Before">True if the forearm is in front of the body and its clothes.</param>
/// <param name="Handle">Rotation of the object in the fist, in degrees clockwise; 0 points down. Null if the hand holds nothing.</param>
sealed record Gesture(V Wrist, int Elbow, string Hand, double Bend = 0, bool Flip = false,
    double Reach = 1, double Forearm = 1, bool Before = false, double? Handle = null)
{
    public static readonly Dictionary<string, Gesture> All = new()
    {
        ["hip"] = new(new(84, 232), 1, "hip", 42, Reach: 0.86, Forearm: 0.84),
        ["hanging"] = new(new(44, 326), 1, "relaxed", 4),
        ["open"] = new(new(196, 132), -1, "open", 10, true, 0.94),
        ["wave"] = new(new(132, -84), -1, "wave", 6, true, 0.95),
        ["chest"] = new(new(-22, 96), 1, "chest", 6, false, 0.8, Before: true),
        ["chin"] = new(new(-58, 40), 1, "chin", 26, true, 0.8, 1.22, Before: true),
        ["fist"] = new(new(124, 30), -1, "fist", 0, true, 0.86),
        ["up"] = new(new(140, -20), -1, "wave", 20, true, 0.9),
        ["point"] = new(new(130, -24), -1, "point", -6, true, 0.88),
        ["sword"] = new(new(154, 316), -1, "fist", -6, true, Handle: -14),
        ["staff"] = new(new(120, 268), 1, "fist", 0, Handle: 0),
        ["folded"] = new(new(-104, 150), 1, "relaxed", 10, false, 0.86, Before: true),
        ["clasped"] = new(new(-30, 206), 1, "laid", 34, false, 0.9, Before: true),
        ["nape"] = new(new(4, -92), -1, "relaxed", 0, true, 0.86),
        ["listen"] = new(new(112, -100), -1, "open", 16, true, 0.86),
        ["strap"] = new(new(-34, 92), 1, "fist", 0, false, 0.8, Before: true),
        ["halt"] = new(new(92, 30), -1, "wave", -12, true, 0.8),
        ["show"] = new(new(-64, 62), 1, "hold", 0, true, 0.86, Before: true),
        ["ready"] = new(new(64, 306), 1, "fist", 4),
    };

    public Gesture Mirrored => this with { Wrist = new(-Wrist.X, Wrist.Y), Elbow = -Elbow, Bend = -Bend, Flip = !Flip, Handle = -Handle };
}
