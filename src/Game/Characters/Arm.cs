namespace Kelto;

/// <summary>Moves an arm so that its hand reaches a point, whatever the animation does (inverse kinematics). The movement is smooth.</summary>
public sealed class Arm(Transform upper)
{
    const float Pace = 9;

    readonly Transform lower = upper.Children.First(static bone => bone.Name.StartsWith("LowerArm"));

    Transform Hand => field ??= lower.Children.First(static bone => bone.Name.StartsWith("Hand"));

    Transform Fingers => field ??= Hand.Children.First(static bone => bone.Name.StartsWith("Fingers"));

    float share;

    /// <summary>Call this each frame after the animation.</summary>
    /// <param name="place">Position of the wrist.</param>
    /// <param name="over">Direction of the fingers.</param>
    /// <param name="isFree">False to return the arm to its animation, for example because an object is in the way.</param>
    public void Reach(Vector3 place, Vector3 over, bool isFree)
    {
        share += ((isFree ? 1 : 0) - share) * (1 - MathF.Exp(-Pace * Clock.Delta));
        var (shoulder, strong, thin) = (upper.Position, Vector3.Distance(upper.Position, lower.Position), Vector3.Distance(lower.Position, Hand.Position));
        var far = Math.Clamp(Vector3.Distance(shoulder, place), MathF.Abs(strong - thin) + 0.01f, strong + thin - 0.001f);
        var way = (place - shoulder).Normalized();
        // The elbow points downward.
        var down = (-Vector3.UnitY + way * way.Y).Normalized();
        var along = (strong * strong - thin * thin + far * far) / (2 * far);
        var elbow = shoulder + way * along + down * MathF.Sqrt(MathF.Max(strong * strong - along * along, 0));
        Turn(upper, lower.Position - shoulder, elbow - shoulder);
        Turn(lower, Hand.Position - lower.Position, shoulder + way * far - lower.Position);
        Turn(Hand, Fingers.Position - Hand.Position, over);
    }

    void Turn(Transform bone, Vector3 from, Vector3 to) => bone.Rotation = Quaternion.Slerp(Quaternion.Identity, Angles.Turning(from, to), share) * bone.Rotation;
}
