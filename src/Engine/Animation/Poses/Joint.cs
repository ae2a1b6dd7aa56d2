namespace Engine;

/// <summary>
/// A joint of a limb. If a clip defines the position of a hand or foot, this class calculates the angles of the joints that lead to it.
/// All positions and rotations are relative to the animated object.
/// </summary>
sealed class Joint(Joint? parent, Channel position, int placeIndex, Channel rotation, int rotationIndex)
{
    Joint? Parent => parent;

    Vector3 Authored => position.Authored.AsVector3();

    Quaternion AuthoredRotation => rotation.Authored.AsQuaternion();

    public Vector3 Position(Pose pose)
    {
        var local = Authored + pose.Values[placeIndex].AsVector3();
        return parent is null ? local : parent.Position(pose) + Vector3.Transform(local, parent.Rotation(pose));
    }

    public Quaternion Rotation(Pose pose) => GetParentRotation(pose) * AuthoredRotation * GetRotation(pose);

    /// <summary>Sets the rotation of the joint relative to the body, independent of its parents.</summary>
    public void Face(Pose pose, Quaternion wanted)
        => pose.Set(rotationIndex, (Quaternion.Conjugate(GetParentRotation(pose) * AuthoredRotation) * wanted).AsVector4());

    /// <summary>Moves the joint forward, in the direction that it faces.</summary>
    public void MoveForward(Pose pose, float distance)
        => pose.Set(placeIndex, Vector3.Transform(Vector3.UnitZ * distance, AuthoredRotation * GetRotation(pose)).AsVector4());

    /// <summary>Places a foot relative to its position in the rest pose, with a level sole, and bends the leg.</summary>
    /// <param name="outward">Direction of the knee: 0 points straight forward (backward for a hind leg), 1 points 45 degrees outward.</param>
    public void Step(Pose pose, Vector3 offset, float outward)
    {
        if (parent is not { Parent: { } thigh } shin) return;
        var leg = shin.Authored + Authored;
        var knee = leg.Y * shin.Authored.Z > leg.Z * shin.Authored.Y ? -Vector3.UnitZ : Vector3.UnitZ;
        var kneeDirection = Vector3.Transform(knee with { X = outward * MathF.Sign(thigh.Authored.X) }, thigh.GetParentRotation(pose));
        Reach(pose, thigh, shin, Authored, Rest + offset, kneeDirection, knee);
        Face(pose, Quaternion.Identity);
    }

    /// <summary>Moves the object in a hand to a position, or as near as the arm allows. The elbow points outward and down.</summary>
    public void Reach(Pose pose, Vector3 target)
    {
        if (parent is not { Parent: { Parent: { } arm } forearm } hand) return;
        Reach(pose, arm, forearm, hand.Authored + Authored, target, ElbowOf(pose, arm), -Vector3.UnitZ);
        hand.Face(pose, forearm.Rotation(pose));
    }

    /// <summary>
    /// Lets the second hand grip an object that the other hand carries. If the arm is too short, the hand grips the object closer to the other hand. If that is
    /// still too far, the other hand moves closer.
    /// </summary>
    /// <param name="along">Distance from the other hand along the object.</param>
    /// <param name="looseness">From 0 (firm grip) to 1 (the arm keeps its own pose).</param>
    public void Grip(Pose pose, Joint other, float along, float looseness)
    {
        if (looseness >= 1 || parent is not { Parent: { Parent: { } arm } forearm } hand) return;
        var (armFree, forearmFree, handFree) = (arm.GetRotation(pose), forearm.GetRotation(pose), hand.GetRotation(pose));
        var (shoulder, fist) = (arm.Position(pose), other.Position(pose));
        var reach = forearm.Authored.Length() + (hand.Authored + Authored).Length();
        var offset = Vector3.Transform(Vector3.UnitZ * along, other.Rotation(pose));
        var target = fist + offset * FractionWithin(fist - shoulder, offset, reach);
        var missing = Vector3.Distance(shoulder, target) - reach;
        if (missing > 0)
        {
            var closer = (shoulder - target).Normalized() * missing * (1 - looseness);
            other.Translate(pose, closer);
            target += closer;
        }
        Reach(pose, arm, forearm, hand.Authored + Authored, target, ElbowOf(pose, arm), -Vector3.UnitZ);
        hand.Face(pose, forearm.Rotation(pose));
        if (looseness <= 0) return;
        arm.BlendBack(pose, armFree, looseness);
        forearm.BlendBack(pose, forearmFree, looseness);
        hand.BlendBack(pose, handFree, looseness);
    }

    /// <summary>Moves the object in a hand without turning it. The elbow bends like a hinge, so that the arm does not twist.</summary>
    void Translate(Pose pose, Vector3 offset)
    {
        if (parent is not { Parent: { Parent: { } arm } forearm } hand) return;
        var palm = hand.Rotation(pose);
        var shoulder = arm.Position(pose);
        var target = hand.Position(pose) + offset - shoulder;
        var (a, b) = (forearm.Authored, hand.Authored);
        var bend = (target.LengthSquared() - a.LengthSquared() - b.LengthSquared() - 2 * a.X * b.X) / (2 * a.Y * b.Y);
        forearm.Face(pose, forearm.GetParentRotation(pose) * Quaternion.CreateFromAxisAngle(-Vector3.UnitX, MathF.Acos(Math.Clamp(bend, -1, 1))));
        arm.Face(pose, Angles.RotationBetween(hand.Position(pose) - shoulder, target) * arm.Rotation(pose));
        hand.Face(pose, palm);
    }

    static Vector3 ElbowOf(Pose pose, Joint arm) => Vector3.Transform(new Vector3(MathF.Sign(arm.Rest.X) * 0.7f, -1, -0.2f), arm.GetParentRotation(pose));

    Quaternion GetRotation(Pose pose) => pose.Values[rotationIndex].AsQuaternion();

    void BlendBack(Pose pose, Quaternion before, float fraction) => pose.Set(rotationIndex, Quaternion.Lerp(GetRotation(pose), before, fraction).AsVector4());

    Vector3 Rest => parent is null ? Authored : parent.Rest + Authored;

    Quaternion GetParentRotation(Pose pose) => parent?.Rotation(pose) ?? Quaternion.Identity;

    /// <summary>
    /// Returns the largest fraction (0 to 1) of a movement after which the moved point is still within a distance from the origin. If it never is, returns the
    /// fraction after which the point is nearest to the origin.
    /// </summary>
    /// <param name="start">Start of the movement.</param>
    /// <param name="distance">Maximum distance from the origin.</param>
    static float FractionWithin(Vector3 start, Vector3 offset, float distance)
    {
        if (offset == Vector3.Zero || (start + offset).Length() <= distance) return 1;
        var length = offset.LengthSquared();
        var nearest = -Vector3.Dot(start, offset) / length;
        var beyond = nearest * nearest - (start.LengthSquared() - distance * distance) / length;
        return Math.Clamp(nearest + MathF.Sqrt(MathF.Max(beyond, 0)), 0, 1);
    }

    /// <summary>Bends a limb with two joints so that its end reaches a target, or comes as near as possible.</summary>
    /// <param name="end">Offset from the lower joint to the end, in the rest pose.</param>
    /// <param name="toward">Direction in which the knee or elbow points.</param>
    /// <param name="restSide">The same direction in the rest pose, relative to the upper joint.</param>
    static void Reach(Pose pose, Joint upper, Joint lower, Vector3 end, Vector3 target, Vector3 toward, Vector3 restSide)
    {
        var start = upper.Position(pose);
        var (a, b) = (lower.Authored.Length(), end.Length());
        var offset = target - start;
        var length = Math.Clamp(offset.Length(), MathF.Abs(a - b) + 0.001f, a + b - 0.0005f);
        var direction = offset.Normalized();
        var along = (a * a - b * b + length * length) / (2 * length);
        var side = (toward - direction * Vector3.Dot(toward, direction)).Normalized();
        var bend = direction * along + side * MathF.Sqrt(MathF.Max(a * a - along * along, 0));

        upper.Face(pose, Frame(bend, side) * Quaternion.Conjugate(Frame(lower.Authored, restSide)));
        lower.Face(pose, Frame(direction * length - bend, side) * Quaternion.Conjugate(Frame(end, restSide)));
    }

    /// <summary>
    /// Returns the rotation of an object whose upper side points in the direction <paramref name="up"/>, and whose front points as nearly as possible in the
    /// direction <paramref name="side"/>.
    /// </summary>
    static Quaternion Frame(Vector3 up, Vector3 side)
    {
        up = up.Normalized();
        return Angles.LookRotation(side - up * Vector3.Dot(side, up), up);
    }
}
