namespace Baker.Portraits;

/// <summary>Calculates the positions of an arm's joints, and of points on the surface of the arm.</summary>
sealed class ArmJoints
{
    const double UpperArm = 190, Forearm = 170, Middle = 517;
    readonly V upperArmDirection, forearmDirection;
    readonly double elbowSign, thickness, bend;

    public ArmJoints(V shoulder, Gesture gesture, double strong)
    {
        this.thickness = strong;
        var (upper, fore) = (UpperArm * gesture.Reach, Forearm * gesture.Reach * gesture.Forearm);
        var distance = Math.Min(gesture.Wrist.Length, upper + fore - 1);
        Shoulder = shoulder;
        // If the hand is near the shoulder, draw both halves of the arm shorter, because the elbow then points away from the viewer.
        var visibleLength = gesture.Before || gesture.Elbow == Inward ? 1 : Math.Clamp(distance / (0.76 * (upper + fore)), 0.87, 1);
        (upper, fore) = (upper * visibleLength, fore * visibleLength);
        var along = (upper * upper - fore * fore + distance * distance) / (2 * distance);
        var direction = gesture.Wrist.Unit;
        elbowSign = gesture.Elbow;
        Wrist = shoulder + direction * distance;
        Elbow = shoulder + direction * along + direction.TurnedLeft * (elbowSign * Math.Sqrt(Math.Max(0, upper * upper - along * along)));
        (upperArmDirection, forearmDirection) = ((Elbow - Shoulder).Unit, (Wrist - Elbow).Unit);
        bend = (1 - (upperArmDirection.X * forearmDirection.X + upperArmDirection.Y * forearmDirection.Y)) / 2;
        ElbowDirection = (upperArmDirection - forearmDirection + upperArmDirection.TurnedLeft * (elbowSign * 0.35 * Math.Max(0, 1 - 2 * bend))).Unit;
    }

    public V Shoulder { get; }
    public V Elbow { get; }
    public V Wrist { get; }

    /// <summary>Upper end of the shoulder, where it meets the neck.</summary>
    public V NeckEnd => Shoulder + new V(Inward * 34, -27);

    int Inward => Math.Sign(Middle - Shoulder.X);

    /// <summary>Direction in which the elbow points, as a unit vector.</summary>
    public V ElbowDirection { get; }

    /// <summary>Rotation of the forearm in degrees clockwise; 0 if it hangs down.</summary>
    public double ForearmRotation => Math.Atan2(-forearmDirection.X, forearmDirection.Y) * 180 / Math.PI;

    /// <summary>Unit vector that is perpendicular to the forearm and points to the side on which the elbow is.</summary>
    public V ElbowSide => forearmDirection.TurnedLeft * elbowSign;

    /// <summary>Side of the arm to which the elbow bends, seen from the shoulder toward the hand: 1 is left, -1 is right.</summary>
    public double ElbowSign => elbowSign;

    /// <summary>How far the forearm points upward: 1 is straight up, 0 is horizontal or down.</summary>
    public double Raised => Math.Clamp(-forearmDirection.Y, 0, 1);

    /// <summary>Returns a point beside the bones of the arm.</summary>
    /// <param name="along">Position on the arm: 0 is the shoulder, 1 the elbow, 2 the wrist.</param>
    /// <param name="beside">Distance from the bone toward the side of the elbow, in drawing units.</param>
    public V At(double along, double beside) => along <= 1
        ? V.Mix(Shoulder, Elbow, along) + upperArmDirection.TurnedLeft * (elbowSign * thickness * beside)
        : V.Mix(Elbow, Wrist, along - 1) + ElbowSide * (thickness * beside);

    /// <summary>Returns the outline of the arm, or of a sleeve around it.</summary>
    /// <param name="upper">True to start at the shoulder; false to start a little above the elbow, where the upper arm hides the start.</param>
    /// <param name="fore">True to include the forearm.</param>
    /// <param name="sleeve">Distance between skin and sleeve, in drawing units; 0 for a bare arm.</param>
    /// <param name="puff">Additional width in the middle of the forearm, in drawing units.</param>
    /// <param name="cuff">Additional width at the wrist, in drawing units.</param>
    public Curve Outline(bool upper, bool fore, double sleeve = 0, double puff = 0, double cuff = 0)
    {
        var crease = new Knot(Elbow - ElbowDirection * (15 - 5 * bend + sleeve * 0.6), bend > 0.2);
        // Two points of the outline make the elbow round. In a sleeve, it is rounder than on a bare arm.
        var (above, below) = (Round(-1), Round(1));
        Knot[] elbow = [At(0.6, 22 + sleeve), At(0.8, 19 + sleeve), above, below, At(1.18, 19 + sleeve), At(1.09, -8), crease, At(0.84, -20 - sleeve), At(0.5, -28 - sleeve)];
        var first = upper ? WithShoulder(sleeve, [At(0.22, 31 + sleeve), .. elbow, At(0.24, -27 - sleeve)]) : new Area([At(0.74, 20 + sleeve), .. elbow[1..^1], At(0.72, -23 - sleeve)]);
        if (!fore) return first;
        return Curve.Union(first, new Area(At(0.9, 12 + sleeve * 0.8), above, below, At(1.16, 20 + sleeve), At(1.34, 22 + sleeve), At(1.65, 17.5 + puff), At(1.9, 13.4 + cuff),
            At(2.06, 11 + 1.6 * cuff),
            At(2.06, -11 - 1.6 * cuff), At(1.88, -13.4 - cuff), At(1.62, -18 - puff), At(1.36, -25 - sleeve), At(1.16, -20 - sleeve), crease, At(0.9, 0)));

        V Round(int side) => Elbow + ElbowDirection.Rotated(side * elbowSign * bend * (34 + sleeve)) * (18 + 3 * bend + sleeve);
    }

    /// <summary>Returns an outline that includes the shoulder. It starts and ends where the arm meets the body, because the line fades out there.</summary>
    /// <param name="sleeve">Distance between skin and sleeve, in drawing units.</param>
    /// <param name="points">Points of the arm, starting on the side of the elbow.</param>
    public Area WithShoulder(double sleeve, params Knot[] points)
    {
        var (armpit, cap) = (Shoulder + new V(Inward * 29, 36), Shoulder + new V(Inward * -8, -20 - sleeve * 0.6));
        var side = At(0, 1) - Shoulder;
        // The given points start on the side to which the elbow points. If the armpit is on this side, start the outline at the armpit. An outline that starts
        // at the neck would then cross itself.
        var bodyFirst = side.X * Inward * 0.5 + side.Y > 0;
        return new(bodyFirst ? [armpit, .. points, cap, NeckEnd] : [NeckEnd, cap, .. points, armpit]);
    }
}
