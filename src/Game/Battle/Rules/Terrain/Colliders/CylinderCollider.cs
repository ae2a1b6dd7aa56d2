namespace Kelto;

/// <summary>The room that a unit takes, as her record says.</summary>
public sealed class CylinderCollider
{
    public Vector3 center = new(0, 0.75f, 0);
    public float radius = 0.5f;
    public float height = 1.5f;
}
