namespace Kelto;

/// <summary>Turns a character's head smoothly toward a point, as far as the neck allows.</summary>
public sealed class Gaze(Transform body, Transform head)
{
    /// <summary>Maximum angle to either side at which the character looks at a point, in degrees.</summary>
    const float MaxTargetAngle = 100;

    /// <summary>Maximum rotation of the head to either side, in degrees.</summary>
    const float MaxYaw = 55;

    /// <summary>Maximum rotation of the head upward and downward, in degrees.</summary>
    const float MaxPitch = 20;

    const float Speed = 5;

    /// <summary>
    /// Current rotation of the head: X sideways and Y upward, in degrees. Z is the influence on the animation, from 0 to 1. Null before the first call: the
    /// first look is not animated.
    /// </summary>
    DampedValue? rotation;

    /// <summary>Turns the head toward a point, but never so far that a player in front of the scene cannot see the face.</summary>
    public void FollowFacingPlayer(Vector3 point)
    {
        var direction = point - head.Position;
        Follow(head.Position + direction with { Z = MathF.Min(direction.Z, -MathF.Abs(direction.X)) });
    }

    /// <summary>Turns the head toward a point. Call this each frame after the animation.</summary>
    /// <param name="point">Point in world coordinates; null to look straight ahead.</param>
    public void Follow(Vector3? point)
    {
        var goal = Vector4.Zero;
        if (point is { } target)
        {
            var direction = Vector3.Transform(target - head.Position, Quaternion.Conjugate(body.Rotation));
            var yaw = float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Z));
            var pitch = -float.RadiansToDegrees(MathF.Atan2(direction.Y, new Vector2(direction.X, direction.Z).Length()));
            if (MathF.Abs(yaw) < MaxTargetAngle)
                goal = new Vector4(Math.Clamp(yaw, -MaxYaw, MaxYaw), Math.Clamp(pitch, -MaxPitch, MaxPitch), 1, 0);
        }
        var turning = rotation ?? new DampedValue { Value = goal };
        turning.Advance(goal, Speed, Clock.Delta);
        rotation = turning;
        // The animation may turn the head, too. Remove that rotation while the character looks at something.
        var front = Vector3.Transform(head.Forward, Quaternion.Conjugate(body.Rotation));
        var animatedYaw = float.RadiansToDegrees(MathF.Atan2(front.X, front.Z));
        head.Rotation = Angles.AroundAxis(Vector3.UnitY, turning.Value.X - animatedYaw * turning.Value.Z) * Angles.AroundAxis(body.Right, turning.Value.Y) * head.Rotation;
    }
}
