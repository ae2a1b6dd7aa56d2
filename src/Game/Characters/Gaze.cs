namespace Kelto;

/// <summary>Turns a character's head smoothly toward a point, as far as the neck allows.</summary>
public sealed class Gaze(Transform body, Transform head)
{
    /// <summary>
    /// Maximum angle between the direction of the body and a point at which the character looks, in degrees. The character ignores points farther to the side.
    /// </summary>
    const float MaxTargetAngle = 100;

    /// <summary>Maximum angle by which the head turns to the left or right, in degrees.</summary>
    const float MaxYaw = 55;

    /// <summary>Maximum angle by which the head turns up or down, in degrees.</summary>
    const float MaxPitch = 20;

    const float Speed = 5;

    /// <summary>
    /// Current rotation of the head: X sideways and Y up or down, in degrees. Z is 1 while the character looks at a point and 0 while only the animation moves
    /// the head. Null before the first call, so that the head turns at once.
    /// </summary>
    DampedValue? rotation;

    /// <summary>Turns the head toward a point, but only so far that the player can still see the face.</summary>
    public void FollowFacingPlayer(Vector3 point)
    {
        var direction = point - head.Position;
        Follow(head.Position + direction with { Z = MathF.Min(direction.Z, -MathF.Abs(direction.X)) });
    }

    /// <summary>Turns the head toward a point. Call this method in every frame after the animation has set the pose.</summary>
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
        // The animation may also turn the head to the side. Remove this rotation while the character looks at a point.
        var front = Vector3.Transform(head.Forward, Quaternion.Conjugate(body.Rotation));
        var animatedYaw = float.RadiansToDegrees(MathF.Atan2(front.X, front.Z));
        head.Rotation = Angles.AroundAxis(Vector3.UnitY, turning.Value.X - animatedYaw * turning.Value.Z) * Angles.AroundAxis(body.Right, turning.Value.Y) * head.Rotation;
    }
}
