namespace Kelto;

/// <summary>Size of a unit in world units, as defined in its data asset.</summary>
public sealed class CylinderCollider
{
    public Vector3 center = new(0, 0.75f, 0);
    public float radius = 0.5f;
    public float height = 1.5f;
}
