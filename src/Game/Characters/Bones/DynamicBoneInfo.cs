namespace Kelto;

/// <summary>How something that hangs on a model swings. Bones are known by their names.</summary>
public sealed class DynamicBoneInfo
{
    public string rootName = "";
    public float damping, elasticity, stiffness, inert, radius, endLength;
    public Vector3 endOffset, gravity, force;

    /// <summary>The bones whose colliders it keeps out of.</summary>
    public List<string> collidersName = [];

    /// <summary>0 for none, then x, y and z.</summary>
    public int freezeAxis;
}
