namespace Kelto;

/// <summary>Turns a character's head smoothly toward a point, as far as the neck allows.</summary>
public sealed class Gaze(Transform body, Transform head)
{
    /// <summary>Maximum angle to either side at which the character looks at a point, in degrees.</summary>
    const float Sees = 100;

    /// <summary>Maximum rotation of the head to either side, in degrees.</summary>
    const float TurnsHead = 55;

    /// <summary>Maximum rotation of the head upward and downward, in degrees.</summary>
    const float LiftsHead = 20;

    const float Pace = 5;

    /// <summary>
    /// Current rotation of the head: X sideways and Y upward, in degrees. Z is the influence on the animation, from 0 to 1. Null before the first call: the
    /// first look
    /// is not animated.
    /// </summary>
    Glide? turned;

    /// <summary>Turns the head toward a point, but never so far that a player in front of the scene cannot see the face.</summary>
    public void FollowOpenly(Vector3 point)
    {
        var way = point - head.Position;
        Follow(head.Position + way with { Z = MathF.Min(way.Z, -MathF.Abs(way.X)) });
    }

    /// <summary>Call this each frame after the animation.</summary>
    /// <param name="point">Null to look straight ahead.</param>
    public void Follow(Vector3? point)
    {
        var goal = Vector4.Zero;
        if (point is { } seen)
        {
            var way = Vector3.Transform(seen - head.Position, Quaternion.Conjugate(body.Rotation));
            var yaw = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
            var pitch = -float.RadiansToDegrees(MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()));
            if (MathF.Abs(yaw) < Sees)
                goal = new Vector4(Math.Clamp(yaw, -TurnsHead, TurnsHead), Math.Clamp(pitch, -LiftsHead, LiftsHead), 1, 0);
        }
        var turning = turned ?? new Glide { Value = goal };
        turning.Advance(goal, Pace, Clock.Delta);
        turned = turning;
        // The animation may turn the head, too. Remove that rotation while the character looks at something.
        var front = Vector3.Transform(head.Forward, Quaternion.Conjugate(body.Rotation));
        var looksAbout = float.RadiansToDegrees(MathF.Atan2(front.X, front.Z));
        head.Rotation = Angles.About(Vector3.UnitY, turning.Value.X - looksAbout * turning.Value.Z) * Angles.About(body.Right, turning.Value.Y) * head.Rotation;
    }
}
