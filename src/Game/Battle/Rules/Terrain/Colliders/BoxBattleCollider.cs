/*
 * Supplies the shape tests of the base class with a box in world space, cached together with the
 * transform version, center and size it was built from.
 */
namespace Kelto;

public class BoxBattleCollider : BattleCollider
{
    [Authored] public Vector3 center;
    [Authored] public Vector3 size = Vector3.One;
    protected Box box = null!;
    (int, Vector3, Vector3) calculatedFor;

    /// <summary>The box at the current position of the object. It is only calculated again after the object has changed.</summary>
    public Box boxCollider
    {
        get
        {
            if (calculatedFor != (Transform.Version, center, size)) RefreshCollider();
            return box;
        }
        set => box = value;
    }

    /// <summary>
    /// With center.Y 0.5 and size.Y 1, the top is 1 above the object's position.
    /// </summary>
    public override float GetHeight() => Transform.Position.Y + center.Y + size.Y / 2;

    public override void RefreshCollider()
    {
        calculatedFor = (Transform.Version, center, size);
        boxCollider = new Box(GetWorldCenter(center), size, Transform.WorldAngles.Y);
    }

    protected override ISolid Solid => boxCollider;

    protected override IShape Footprint => boxCollider.rectangle;

    /// <summary>
    /// The middle is already a center in the world, so the center offset is not added.
    /// </summary>
    protected override ISolid GetSolidAt(Vector3 middle, float rotationY) => new Box(middle, size, rotationY);
}
