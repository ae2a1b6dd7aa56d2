namespace Kelto.SpaScene;

/// <summary>Definition of an aching point between two joints.</summary>
public sealed class AchePointBoneRef
{
    /// <summary>Names of the two joints, each with the names of its parent joints in front, such as "Hips/Waist/Chest".</summary>
    [Authored] public string refBone1 = "", refBone2 = "";

    /// <summary>Position of the point on the line between the two joints: 0 is at the first joint, 1 at the second.</summary>
    [Authored] public float offset = 0.5f;

    [Authored] public AcheType acheType;

    /// <summary>Distance that the pointer must move until the massage of this point is complete, in hundreds of UI units: 10 means 1000 UI units.</summary>
    [Authored(Optional = true)] public float life = 10;

    /// <summary>Radius around the position where the player pressed the pointer, in UI units. Pointer movement outside this radius does not count.</summary>
    [Authored(Optional = true)] public float size = 50;

    /// <summary>Direction of the movement, in degrees; 0 is upward. It only matters for <see cref="AcheType.Numb"/>.</summary>
    [Authored(Optional = true)] public float angle;

    /// <summary>Rotation of the marker around the vertical axis, in degrees, so that it seems to be on the surface of the body.</summary>
    [Authored(Optional = true)] public float aside;

    /// <summary>How strongly the body moves during the massage of this point, as a factor; 1 is normal.</summary>
    [Authored(Optional = true)] public float reaction = 1;
}
