namespace Kelto;

/// <summary>Lays a hand on something, whatever the movement does with that arm. Like <see cref="Gaze"/>, never with a jerk.</summary>
public sealed class Arm(Transform upper)
{
    const float Pace = 9;

    readonly Transform lower = upper.Children.First(static bone => bone.Name.StartsWith("LowerArm"));

    Transform Hand => field ??= lower.Children.First(static bone => bone.Name.StartsWith("Hand"));

    Transform Fingers => field ??= Hand.Children.First(static bone => bone.Name.StartsWith("Fingers"));

    float share;

    /// <summary>To be called in every frame, after the animation has posed her anew.</summary>
    /// <param name="place">Where the wrist comes to lie.</param>
    /// <param name="over">Where the fingers point from there.</param>
    /// <param name="isFree">Whether nothing is in the way there.</param>
    public void Reach(Vector3 place, Vector3 over, bool isFree)
    {
        share += ((isFree ? 1 : 0) - share) * (1 - MathF.Exp(-Pace * Clock.Delta));
        var (shoulder, strong, thin) = (upper.Position, Vector3.Distance(upper.Position, lower.Position), Vector3.Distance(lower.Position, Hand.Position));
        var far = Math.Clamp(Vector3.Distance(shoulder, place), MathF.Abs(strong - thin) + 0.01f, strong + thin - 0.001f);
        var way = (place - shoulder).Normalized();
        // Her elbow hangs.
        var down = (-Vector3.UnitY + way * way.Y).Normalized();
        var along = (strong * strong - thin * thin + far * far) / (2 * far);
        var elbow = shoulder + way * along + down * MathF.Sqrt(MathF.Max(strong * strong - along * along, 0));
        Turn(upper, lower.Position - shoulder, elbow - shoulder);
        Turn(lower, Hand.Position - lower.Position, shoulder + way * far - lower.Position);
        Turn(Hand, Fingers.Position - Hand.Position, over);
    }

    void Turn(Transform bone, Vector3 from, Vector3 to) => bone.Rotation = Quaternion.Slerp(Quaternion.Identity, Angles.Turning(from, to), share) * bone.Rotation;
}
