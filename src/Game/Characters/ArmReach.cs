namespace Kelto;

/// <summary>Moves an arm smoothly so that its hand reaches a point. This replaces the movement of the arm in the animation (inverse kinematics).</summary>
public sealed class ArmReach(Transform upper)
{
    const float BlendSpeed = 9;

    readonly Transform lower = upper.Children.First(static bone => bone.Name.StartsWith("LowerArm"));

    Transform Hand => field ??= lower.Children.First(static bone => bone.Name.StartsWith("Hand"));

    Transform Fingers => field ??= Hand.Children.First(static bone => bone.Name.StartsWith("Fingers"));

    float weight;

    /// <summary>Moves the arm toward the given point. Call this method in every frame after the animation has set the pose.</summary>
    /// <param name="wrist">Position that the wrist must reach, in world coordinates.</param>
    /// <param name="fingerDirection">Direction in which the fingers must point.</param>
    /// <param name="canReach">False to move the arm back to the pose of the animation, for example because an object is in the way.</param>
    public void MoveHandTo(Vector3 wrist, Vector3 fingerDirection, bool canReach)
    {
        weight += ((canReach ? 1 : 0) - weight) * (1 - MathF.Exp(-BlendSpeed * Clock.Delta));
        var (shoulder, upperLength, lowerLength) = (upper.Position, Vector3.Distance(upper.Position, lower.Position), Vector3.Distance(lower.Position, Hand.Position));
        var distance = Math.Clamp(Vector3.Distance(shoulder, wrist), MathF.Abs(upperLength - lowerLength) + 0.01f, upperLength + lowerLength - 0.001f);
        var direction = (wrist - shoulder).Normalized();
        // Bend the arm so that the elbow points downward.
        var down = (-Vector3.UnitY + direction * direction.Y).Normalized();
        var elbowDistance = (upperLength * upperLength - lowerLength * lowerLength + distance * distance) / (2 * distance);
        var elbow = shoulder + direction * elbowDistance + down * MathF.Sqrt(MathF.Max(upperLength * upperLength - elbowDistance * elbowDistance, 0));
        Rotate(upper, lower.Position - shoulder, elbow - shoulder);
        Rotate(lower, Hand.Position - lower.Position, shoulder + direction * distance - lower.Position);
        Rotate(Hand, Fingers.Position - Hand.Position, fingerDirection);
    }

    void Rotate(Transform bone, Vector3 from, Vector3 to) => bone.Rotation = Quaternion.Slerp(Quaternion.Identity, Angles.RotationBetween(from, to), weight) * bone.Rotation;
}
