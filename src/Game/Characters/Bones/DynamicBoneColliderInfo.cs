namespace Kelto;

/// <summary>What hair and cloth keep out of, or within, at the bone of that name.</summary>
public sealed class DynamicBoneColliderInfo
{
    public string rootName = "";
    public Vector3 center;
    public float radius, height;
    public Axis direction;
    public SpringBound bound;
}
