namespace Kelto;

/// <summary>
/// The upright solid that an object of the battlefield is for the rules of the battle, wherever it has been moved to.
/// Its layer tells how high one stands on it, its tag how.
/// </summary>
public abstract class BattleCollider : Component
{
    /// <summary>For the editors, which draw its outline.</summary>
    public bool IsDrawWireframe { get; set; } = true;

    public int Layer => Object.Layer;

    public string Tag => Object.Tag;

    /// <summary>Where its top is in the world.</summary>
    public abstract float GetHeight();

    public abstract void RefreshCollider();

    public bool IntersectCollider(BattleCollider? other) => Meet(Solid, other);

    /// <summary>Whether they would meet if its middle were elsewhere.</summary>
    public bool IntersectCollider(Vector3 position, float rotationY, BattleCollider? other) => Meet(SolidAt(position, rotationY), other);

    /// <inheritdoc cref="IntersectCollider(Vector3, float, BattleCollider)"/>
    public bool IntersectCollider(Vector3 position, float rotationY, Cylinder unit) => SolidAt(position, rotationY).Intersect(unit);

    /// <summary>Heights count only between solids.</summary>
    public bool IntersectCollider(IShape? other) => other switch
    {
        Cylinder cylinder => Solid.Intersect(cylinder),
        Box box => Solid.Intersect(box),
        Circle circle => Solid.Intersect(circle),
        Rectangle rectangle => Solid.Intersect(rectangle),
        _ => false,
    };

    public bool ContainPoint(Vector3 point) => Solid.Contains(point);

    public bool Contain2DPoint(Vector3 point) => Ground.Contains(point);

    public bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint)
        => Solid.IntersectSegment2D(lineStart, lineEnd, out nearestPoint);

    public bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint, out Vector3 farestPoint)
        => Solid.IntersectSegment2D(lineStart, lineEnd, out nearestPoint, out farestPoint);

    public bool IntersectSegment(Vector3 lineStart, Vector3 lineEnd, out Vector3 intersectPoint)
        => Solid.IntersectSegment(lineStart, lineEnd, out intersectPoint);

    /// <summary>What it is where it stands now.</summary>
    protected abstract ISolid Solid { get; }

    /// <summary>The ground that it covers.</summary>
    protected abstract IShape Ground { get; }

    protected abstract ISolid SolidAt(Vector3 middle, float rotationY);

    /// <summary>Where the middle is that content gives by its offset from the object.</summary>
    protected Vector3 MiddleAt(Vector3 offset)
        => Transform.Position + Vector3.Transform(offset, Angles.About(Vector3.UnitY, Transform.WorldAngles.Y));

    static bool Meet(ISolid solid, BattleCollider? other) => other.OrNull()?.Solid switch
    {
        Box box => solid.Intersect(box),
        Cylinder cylinder => solid.Intersect(cylinder),
        _ => false,
    };
}
