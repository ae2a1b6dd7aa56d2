namespace Engine;

public enum SpringBound { Outside, Inside }

/// <summary>A ball or capsule that hair and cloth keep out of, or within.</summary>
public sealed class SpringCollider : Component
{
    [Authored] public Vector3 Center { get; set; }

    [Authored] public float Radius { get; set; } = 0.5f;

    /// <summary>The whole length, round ends included.</summary>
    [Authored] public float Height { get; set; }

    [Authored] public Axis Direction { get; set; } = Axis.Y;

    [Authored] public SpringBound Bound { get; set; }

    /// <summary>Whether a point lies within the shape.</summary>
    internal bool Holds(Vector3 point) => Vector3.Distance(point, NearestOnAxis(point)) < Radius * Scale;

    /// <summary>Moves a ball that is on the wrong side of the surface to the right one.</summary>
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
