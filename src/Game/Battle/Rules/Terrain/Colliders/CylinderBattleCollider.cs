namespace Kelto;

/// <summary>Collider in the form of a cylinder. The default values fit a person who stands at the object's position.</summary>
public class CylinderBattleCollider : BattleCollider
{
    [Authored] public Vector3 center = new(0, 0.75f, 0);
    [Authored] public float radius = 0.5f;
    [Authored] public float height = 1.5f;
    protected Cylinder cylinder = null!;
    (int, Vector3, float, float) calculatedFor;

    /// <summary>The cylinder at the current position of the object. It is only calculated again after the object has changed.</summary>
    public Cylinder cylinderCollider
    {
        get
        {
            if (calculatedFor != (Transform.Version, center, radius, height)) RefreshCollider();
            return cylinder;
        }
        set => cylinder = value;
    }

    public override float GetHeight() => Transform.Position.Y + center.Y + height / 2;

    public override void RefreshCollider()
    {
        calculatedFor = (Transform.Version, center, radius, height);
        cylinderCollider = new Cylinder(GetWorldCenter(center), radius, height);
    }

    protected override ISolid Solid => cylinderCollider;

    protected override IShape Footprint => cylinderCollider.circle;

    protected override ISolid GetSolidAt(Vector3 middle, float rotationY) => new Cylinder(middle, radius, height);
}
