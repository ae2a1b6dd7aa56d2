namespace Kelto;

/// <summary>Collider at a bone. It limits the movement of hair and cloth.</summary>
public sealed class DynamicBoneColliderInfo
{
    public string rootName = "";
    public Vector3 center;
    public float radius, height;
    public Axis direction;
    public SpringBound bound;
}
