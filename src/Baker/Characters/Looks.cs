using Kelto;

namespace Baker.Characters;

/// <summary>How a character's record is written, which is much the same for all.</summary>
static class Looks
{
    /// <summary>The name of the movements and of the ways to a target that go with a weapon.</summary>
    public static string KindOf(WeaponType weapon) => weapon == WeaponType.Small ? "SmallArms" : $"{weapon}Weapon";

    public static object Of(string figure, string animator, WeaponType fights, object? cylinder = null, string? dormAnimator = null, string right = "", string left = "") => new
    {
        baseAssetMenu = new
        {
            basePrefab = figure + ".prefab",
            dynamicBoneInfosPrefab = figure + ".prefab",
            cylinderCollider = cylinder,
            battleAnimator = animator + ".controller",
            dormAnimator,
            routeAssetMenu = fights == WeaponType.HorsePython ? null : KindOf(fights) + ".asset",
        },
        faceMat = figure + "_face.mat",
        bodyMat = figure + "_body.mat",
        transparentMat = figure + "_transparent.mat",
        rightWeapon = Weapon(right),
        leftWeapon = Weapon(left),
    };

    static object? Weapon(string name)
        => name == "" ? null : new { weaponBaseAssetMenu = new { basePrefab = name + ".prefab" }, weaponMaterials = name + "_weapon.mat" };
}
