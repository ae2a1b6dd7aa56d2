namespace Kelto.SpaScene;

/// <summary>A place that aches, somewhere between two bones.</summary>
public sealed class AchePointBoneRef
{
    /// <summary>By their paths: "Hips/Waist/Chest".</summary>
    [Authored] public string refBone1 = "", refBone2 = "";

    /// <summary>0 at the first bone, 1 at the second.</summary>
    [Authored] public float offset = 0.5f;

    [Authored] public AcheType acheType;

    /// <summary>A hundred units of rubbing take away one.</summary>
    [Authored(Optional = true)] public float life = 10;

    /// <summary>How far the hand can go from where it was laid.</summary>
    [Authored(Optional = true)] public float size = 50;

    /// <summary>Along which way it wants to be stroked, in degrees; 0 is upward.</summary>
    [Authored(Optional = true)] public float angle;

    /// <summary>How far the cloth there is turned aside from the viewer, in degrees: the mark lies flat on it.</summary>
    [Authored(Optional = true)] public float aside;

    /// <summary>How willingly the body gives way there.</summary>
    [Authored(Optional = true)] public float reaction = 1;
}
