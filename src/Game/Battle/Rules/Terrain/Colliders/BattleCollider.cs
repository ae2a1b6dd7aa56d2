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

    public abstract bool IntersectCollider(BattleCollider? other);

    /// <summary>Whether they would meet if its middle were elsewhere.</summary>
    public abstract bool IntersectCollider(Vector3 position, float rotationY, BattleCollider? other);

    /// <inheritdoc cref="IntersectCollider(Vector3, float, BattleCollider)"/>
    public abstract bool IntersectCollider(Vector3 position, float rotationY, Cylinder unit);

    /// <summary>Heights count only between solids.</summary>
    public abstract bool IntersectCollider(IShape? other);

    public abstract bool ContainPoint(Vector3 point);

    public abstract bool Contain2DPoint(Vector3 point);

    public abstract bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint);

    public abstract bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint, out Vector3 farestPoint);

    public abstract bool IntersectSegment(Vector3 lineStart, Vector3 lineEnd, out Vector3 intersectPoint);

    /// <summary>Where the middle is that content gives by its offset from the object.</summary>
    protected Vector3 MiddleAt(Vector3 offset) => Transform.Position + Vector3.Transform(offset, Angles.About(Vector3.UnitY, Transform.WorldAngles.Y));
}
