namespace Kelto;

/// <summary>Turns a head to what somebody looks at, as far as her neck allows and never with a jerk.</summary>
public sealed class Gaze(Transform body, Transform head)
{
    /// <summary>So far to the side she notices things; and so far she turns her head.</summary>
    const float Sees = 100, TurnsHead = 55, LiftsHead = 20;

    const float Pace = 5;

    /// <summary>Null until she is seen: whom she expects, she looks at already.</summary>
    Glide? turned;

    /// <summary>Follows it where the player looks into a room: aside at most, so that she sees the face.</summary>
    public void FollowOpenly(Vector3 point)
    {
        var way = point - head.Position;
        Follow(head.Position + way with { Z = MathF.Min(way.Z, -MathF.Abs(way.X)) });
    }

    /// <summary>To be called in every frame, after the animation has posed her anew.</summary>
    /// <param name="point">Null is a look straight ahead.</param>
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
        // Where the movement itself turns it meanwhile: who looks at somebody does not look about.
        var front = Vector3.Transform(head.Forward, Quaternion.Conjugate(body.Rotation));
        var looksAbout = float.RadiansToDegrees(MathF.Atan2(front.X, front.Z));
        head.Rotation = Angles.About(Vector3.UnitY, turning.Value.X - looksAbout * turning.Value.Z) * Angles.About(body.Right, turning.Value.Y) * head.Rotation;
    }
}
