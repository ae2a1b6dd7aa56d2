namespace Kelto;

public class BoxBattleCollider : BattleCollider
{
    [Authored] public Vector3 center;
    [Authored] public Vector3 size = Vector3.One;
    protected Box box = null!;
    (int, Vector3, Vector3) madeFor;

    /// <summary>The shape at the current position. It is only calculated again after a change.</summary>
    public Box boxCollider
    {
        get
        {
            if (madeFor != (Transform.Version, center, size)) RefreshCollider();
            return box;
        }
        set => box = value;
    }

    public override float GetHeight() => Transform.Position.Y + center.Y + size.Y / 2;

    public override void RefreshCollider()
    {
        madeFor = (Transform.Version, center, size);
        boxCollider = new Box(MiddleAt(center), size, Transform.WorldAngles.Y);
    }

    protected override ISolid Solid => boxCollider;

    protected override IShape Ground => boxCollider.rectangle;

    protected override ISolid SolidAt(Vector3 middle, float rotationY) => new Box(middle, size, rotationY);
}
