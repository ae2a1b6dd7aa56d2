namespace Engine;

/// <summary>
/// A part whose place in the body has to be known, because a clip says where it ends up rather than how it turns.
/// Everything here is in the space of the animated object.
/// </summary>
sealed class Joint(Joint? above, Channel place, int placeIndex, Channel rotation, int rotationIndex)
{
    Joint? Above => above;

    Vector3 Authored => place.Authored.AsVector3();

    Quaternion AuthoredRotation => rotation.Authored.AsQuaternion();

    public Vector3 Position(Pose pose)
    {
        var local = Authored + pose.Values[placeIndex].AsVector3();
        return above is null ? local : above.Position(pose) + Vector3.Transform(local, above.Rotation(pose));
    }

    public Quaternion Rotation(Pose pose) => RotationAbove(pose) * AuthoredRotation * Turn(pose);

    /// <summary>Turns it to stand so in the body, whatever is above it does.</summary>
    public void Face(Pose pose, Quaternion wanted)
        => pose.Set(rotationIndex, (Quaternion.Conjugate(RotationAbove(pose) * AuthoredRotation) * wanted).AsVector4());

    /// <summary>Moves it forward the way it faces.</summary>
    public void Slide(Pose pose, float distance)
        => pose.Set(placeIndex, Vector3.Transform(Vector3.UnitZ * distance, AuthoredRotation * Turn(pose)).AsVector4());

    /// <summary>A foot stands away from where it is at rest, its sole level; the knee points ahead or, as a hind leg's, back, or outward.</summary>
    public void Step(Pose pose, Vector3 away, float outward)
    {
        if (above is not { Above: { } thigh } shin) return;
        var leg = shin.Authored + Authored;
        var knee = leg.Y * shin.Authored.Z > leg.Z * shin.Authored.Y ? -Vector3.UnitZ : Vector3.UnitZ;
        var ahead = Vector3.Transform(knee with { X = outward * MathF.Sign(thigh.Authored.X) }, thigh.RotationAbove(pose));
        Reach(pose, thigh, shin, Authored, Rest + away, ahead, knee);
        Face(pose, Quaternion.Identity);
    }

    /// <summary>What lies in a hand is brought to a place, or as near as the arm allows. The elbow hangs outward.</summary>
    public void Reach(Pose pose, Vector3 target)
    {
        if (above is not { Above: { Above: { } arm } forearm } hand) return;
        Reach(pose, arm, forearm, hand.Authored + Authored, target, ElbowOf(pose, arm), -Vector3.UnitZ);
        hand.Face(pose, forearm.Rotation(pose));
    }

    /// <summary>
    /// What lies in a hand is brought to a point of what lies in the other one, or nearer to that hand if the arm is too short;
    /// if it does not reach at all, the other hand comes to meet it. The elbow hangs outward.
    /// </summary>
    /// <param name="looseness">From 0 to 1; at 1 the arm stays as it is.</param>
    public void Grip(Pose pose, Joint other, float along, float looseness)
    {
        if (looseness >= 1 || above is not { Above: { Above: { } arm } forearm } hand) return;
        var (armFree, forearmFree, handFree) = (arm.Turn(pose), forearm.Turn(pose), hand.Turn(pose));
        var (shoulder, fist) = (arm.Position(pose), other.Position(pose));
        var reach = forearm.Authored.Length() + (hand.Authored + Authored).Length();
        var way = Vector3.Transform(Vector3.UnitZ * along, other.Rotation(pose));
        var target = fist + way * ShareWithin(fist - shoulder, way, reach);
        var missing = Vector3.Distance(shoulder, target) - reach;
        if (missing > 0)
        {
            var closer = (shoulder - target).Normalized() * missing * (1 - looseness);
            other.Carry(pose, closer);
            target += closer;
        }
        Reach(pose, arm, forearm, hand.Authored + Authored, target, ElbowOf(pose, arm), -Vector3.UnitZ);
        hand.Face(pose, forearm.Rotation(pose));
        if (looseness <= 0) return;
        arm.GoBack(pose, armFree, looseness);
        forearm.GoBack(pose, forearmFree, looseness);
        hand.GoBack(pose, handFree, looseness);
    }

    /// <summary>Takes what lies in a hand a short way along, facing as before. The elbow bends as a hinge, so the arm does not twist.</summary>
    void Carry(Pose pose, Vector3 way)
    {
        if (above is not { Above: { Above: { } arm } forearm } hand) return;
        var palm = hand.Rotation(pose);
        var shoulder = arm.Position(pose);
        var target = hand.Position(pose) + way - shoulder;
        var (a, b) = (forearm.Authored, hand.Authored);
        var bend = (target.LengthSquared() - a.LengthSquared() - b.LengthSquared() - 2 * a.X * b.X) / (2 * a.Y * b.Y);
        forearm.Face(pose, forearm.RotationAbove(pose) * Quaternion.CreateFromAxisAngle(-Vector3.UnitX, MathF.Acos(Math.Clamp(bend, -1, 1))));
        arm.Face(pose, Angles.Turning(hand.Position(pose) - shoulder, target) * arm.Rotation(pose));
        hand.Face(pose, palm);
    }

    static Vector3 ElbowOf(Pose pose, Joint arm) => Vector3.Transform(new Vector3(MathF.Sign(arm.Rest.X) * 0.7f, -1, -0.2f), arm.RotationAbove(pose));

    Quaternion Turn(Pose pose) => pose.Values[rotationIndex].AsQuaternion();

    void GoBack(Pose pose, Quaternion before, float share) => pose.Set(rotationIndex, Quaternion.Lerp(Turn(pose), before, share).AsVector4());

    Vector3 Rest => above is null ? Authored : above.Rest + Authored;

    Quaternion RotationAbove(Pose pose) => above?.Rotation(pose) ?? Quaternion.Identity;

    /// <summary>The largest share of a way, from a place on, that ends within a distance; or the one that comes nearest.</summary>
    static float ShareWithin(Vector3 from, Vector3 way, float distance)
    {
        if (way == Vector3.Zero || (from + way).Length() <= distance) return 1;
        var length = way.LengthSquared();
        var nearest = -Vector3.Dot(from, way) / length;
        var beyond = nearest * nearest - (from.LengthSquared() - distance * distance) / length;
        return Math.Clamp(nearest + MathF.Sqrt(MathF.Max(beyond, 0)), 0, 1);
    }

    /// <summary>Bends a limb of two parts so that its end comes to a target, or as near as it can.</summary>
    /// <param name="end">From the lower part to the end, at rest.</param>
    /// <param name="toward">Where the joint between the parts points.</param>
    /// <param name="restSide">The same at rest, seen from the upper part.</param>
    static void Reach(Pose pose, Joint upper, Joint lower, Vector3 end, Vector3 target, Vector3 toward, Vector3 restSide)
    {
        var start = upper.Position(pose);
        var (a, b) = (lower.Authored.Length(), end.Length());
        var way = target - start;
        var length = Math.Clamp(way.Length(), MathF.Abs(a - b) + 0.001f, a + b - 0.0005f);
        var ahead = way.Normalized();
        var along = (a * a - b * b + length * length) / (2 * length);
        var side = (toward - ahead * Vector3.Dot(toward, ahead)).Normalized();
        var bend = ahead * along + side * MathF.Sqrt(MathF.Max(a * a - along * along, 0));

        upper.Face(pose, Frame(bend, side) * Quaternion.Conjugate(Frame(lower.Authored, restSide)));
        lower.Face(pose, Frame(ahead * length - bend, side) * Quaternion.Conjugate(Frame(end, restSide)));
    }

    /// <summary>Up along a direction, forward as near to the side as it can.</summary>
    static Quaternion Frame(Vector3 up, Vector3 side)
    {
        up = up.Normalized();
        return Angles.Looking(side - up * Vector3.Dot(side, up), up);
    }
}
