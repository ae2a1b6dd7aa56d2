namespace Kelto;

/// <summary>
/// Collider of an object for the game logic. It follows the object when that moves.
/// The layer of the object defines the height of units that stand on it, and the tag defines their pose.
/// </summary>
public abstract class BattleCollider : Component
{
    /// <summary>True if the editors draw the outline of the collider.</summary>
    public bool IsDrawWireframe { get; set; } = true;

    public int Layer => Object.Layer;

    public string Tag => Object.Tag;

    /// <summary>Returns the height of the collider's top in the world, in world units.</summary>
    public abstract float GetHeight();

    public abstract void RefreshCollider();

    public bool IntersectCollider(BattleCollider? other) => Intersects(Solid, other);

    /// <summary>Returns whether two colliders would intersect if this one were at another position.</summary>
    /// <param name="position">Center of this collider.</param>
    /// <param name="rotationY">Rotation of this collider around the vertical axis, in degrees.</param>
    public bool IntersectCollider(Vector3 position, float rotationY, BattleCollider? other) => Intersects(GetSolidAt(position, rotationY), other);

    /// <summary>Returns whether this collider would intersect a unit if the collider were at another position.</summary>
    /// <param name="position">Center of this collider.</param>
    /// <param name="rotationY">Rotation of this collider around the vertical axis, in degrees.</param>
    public bool IntersectCollider(Vector3 position, float rotationY, Cylinder unit) => GetSolidAt(position, rotationY).Intersect(unit);

    /// <summary>
    /// Returns whether the collider and a shape intersect. Heights are only compared for cylinders and boxes. Flat shapes intersect at any height.
    /// </summary>
    public bool IntersectCollider(IShape? other) => other switch
    {
        Cylinder cylinder => Solid.Intersect(cylinder),
        Box box => Solid.Intersect(box),
        Circle circle => Solid.Intersect(circle),
        Rectangle rectangle => Solid.Intersect(rectangle),
        _ => false,
    };

    public bool ContainPoint(Vector3 point) => Solid.Contains(point);

    public bool Contain2DPoint(Vector3 point) => Footprint.Contains(point);

    public bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint)
        => Solid.IntersectSegment2D(lineStart, lineEnd, out nearestPoint);

    public bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint, out Vector3 farestPoint)
        => Solid.IntersectSegment2D(lineStart, lineEnd, out nearestPoint, out farestPoint);

    public bool IntersectSegment(Vector3 lineStart, Vector3 lineEnd, out Vector3 intersectPoint)
        => Solid.IntersectSegment(lineStart, lineEnd, out intersectPoint);

    /// <summary>The shape of the collider at its current position.</summary>
    protected abstract ISolid Solid { get; }

    /// <summary>The area that the collider covers on the ground.</summary>
    protected abstract IShape Footprint { get; }

    protected abstract ISolid GetSolidAt(Vector3 middle, float rotationY);

    /// <summary>Returns the position of the collider's center in the world.</summary>
    /// <param name="offset">Distance and direction from the object to the collider's center, without the rotation of the object.</param>
    protected Vector3 GetWorldCenter(Vector3 offset)
        => Transform.Position + Vector3.Transform(offset, Angles.AroundAxis(Vector3.UnitY, Transform.WorldAngles.Y));

    static bool Intersects(ISolid solid, BattleCollider? other) => other.OrNull()?.Solid switch
    {
        Box box => solid.Intersect(box),
        Cylinder cylinder => solid.Intersect(cylinder),
        _ => false,
    };
}
