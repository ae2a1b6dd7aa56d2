namespace Engine;

public enum SpringBound { Outside, Inside }

/// <summary>A sphere or capsule that hair and cloth cannot enter, or cannot leave.</summary>
public sealed class SpringCollider : Component
{
    [Authored] public Vector3 Center { get; set; }

    [Authored] public float Radius { get; set; } = 0.5f;

    /// <summary>Length of the capsule, including its round ends.</summary>
    [Authored] public float Height { get; set; }

    [Authored] public Axis Direction { get; set; } = Axis.Y;

    [Authored] public SpringBound Bound { get; set; }

    /// <summary>Returns whether a point is inside the shape.</summary>
    internal bool Contains(Vector3 point) => Vector3.Distance(point, NearestOnAxis(point)) < Radius * Scale;

    /// <summary>
    /// Moves a sphere (a joint with its thickness) out of this shape, or back into it if the sphere must stay inside. Does nothing if the sphere is already
    /// where it should be.
    /// </summary>
    internal void Push(ref Vector3 point, float radius)
    {
        var nearest = NearestOnAxis(point);
        var away = point - nearest;
        var wanted = Bound == SpringBound.Outside ? Radius * Scale + radius : Radius * Scale - radius;
        var isWrong = Bound == SpringBound.Outside ? away.Length() < wanted : away.Length() > wanted;
        if (isWrong) point = nearest + away.Normalized() * wanted;
    }

    float Scale => MathF.Abs(Transform.WorldScale.X);

    Vector3 NearestOnAxis(Vector3 point)
    {
        var middle = Transform.ToWorld(Center);
        var reach = MathF.Max(Height / 2 - Radius, 0) * Scale;
        var axis = Transform.DirectionToWorld(Direction.ToVector());
        return middle + axis * Math.Clamp(Vector3.Dot(point - middle, axis), -reach, reach);
    }
}
