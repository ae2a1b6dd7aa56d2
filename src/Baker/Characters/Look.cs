using Kelto;

namespace Baker.Characters;

/// <summary>One look of a character, written as its record.</summary>
sealed class Look(string figure, WeaponType fights)
{
    /// <summary>The name of the movements and of the ways to a target that go with the weapon.</summary>
    readonly string kind = fights == WeaponType.Small ? "SmallArms" : $"{fights}Weapon";

    /// <summary>Whose movements it has, if not those of all who fight alike.</summary>
    public string? Animator { get; init; }

    public string? DormAnimator { get; init; }

    public object? Cylinder { get; init; }

    public object? RightWeapon { get; init; }

    public object? LeftWeapon { get; init; }

    public object ToRecord() => new
    {
        baseAssetMenu = new
        {
            basePrefab = figure + ".prefab",
            dynamicBoneInfosPrefab = figure + ".prefab",
            cylinderCollider = Cylinder,
            battleAnimator = (Animator ?? kind) + ".controller",
            dormAnimator = DormAnimator,
            routeAssetMenu = fights == WeaponType.HorsePython ? null : kind + ".asset",
        },
        faceMat = figure + "_face.mat",
        bodyMat = figure + "_body.mat",
        transparentMat = figure + "_transparent.mat",
        rightWeapon = RightWeapon,
        leftWeapon = LeftWeapon,
    };
}
