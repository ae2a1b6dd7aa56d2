namespace Kelto;

/// <summary>Settings for a moving part of a model, such as hair. Bones are found by their names.</summary>
public sealed class DynamicBoneInfo
{
    public string rootName = "";
    public float damping, elasticity, stiffness, inert, radius, endLength;
    public Vector3 endOffset, gravity, force;

    /// <summary>Names of the bones whose colliders the moving part, such as hair, must not enter.</summary>
    public List<string> collidersName = [];

    /// <summary>The axis on which the moving part, such as hair, does not move: 0 for none, 1 to 3 for x, y and z.</summary>
    public int freezeAxis;
}
