namespace Kelto.SpaScene;

/// <summary>Definition of an aching point between two joints.</summary>
public sealed class AchePointBoneRef
{
    /// <summary>Paths of the two joints, such as "Hips/Waist/Chest".</summary>
    [Authored] public string refBone1 = "", refBone2 = "";

    /// <summary>Position of the point on the line between the two joints: 0 is at the first joint, 1 at the second.</summary>
    [Authored] public float offset = 0.5f;

    [Authored] public AcheType acheType;

    /// <summary>Distance that the pointer must move to complete the massage of this point, in units of 100 UI units.</summary>
    [Authored(Optional = true)] public float life = 10;

    /// <summary>Maximum distance between the pointer and the position where the player pressed it, in UI units.</summary>
    [Authored(Optional = true)] public float size = 50;

    /// <summary>Direction of the movement, in degrees; 0 is upward. It only matters for <see cref="AcheType.Numb"/>.</summary>
    [Authored(Optional = true)] public float angle;

    /// <summary>Rotation of the marker around the vertical axis, in degrees, so that it seems to be on the surface of the body.</summary>
    [Authored(Optional = true)] public float aside;

    /// <summary>Factor for the movement of the body during the massage.</summary>
    [Authored(Optional = true)] public float reaction = 1;
}
