using Baker.Models;
using Kelto;

namespace Baker.Characters;

/// <summary>A character in one outfit: the model, weapons and animations. Missing values are derived from the model and the type of weapon.</summary>
class Look
{
    /// <summary>Key by which the tables refer to this character in this outfit.</summary>
    public string Key { get; set; } = "";

    /// <summary>Name of the model.</summary>
    public string Figure { get; set; } = "";

    /// <summary>Type of the weapon.</summary>
    public WeaponType Fights { get; set; }

    /// <summary>The character's own animations for battles; null to use those that belong to the type of weapon.</summary>
    public string? Animator { get; set; }

    /// <summary>Name of the character's own paths for running to a target; null to use the paths that belong to the type of weapon.</summary>
    public string? Route { get; set; }

    /// <summary>Model from which the material of the face is taken; null to use <see cref="Figure"/>.</summary>
    public string? Face { get; set; }

    /// <summary>Model from which the material of the body is taken; null to use <see cref="Figure"/>.</summary>
    public string? Body { get; set; }

    /// <summary>Model from which the transparent material is taken; null to use <see cref="Figure"/>.</summary>
    public string? Transparent { get; set; }

    /// <summary>Weapon in the right hand: a weapon such as "sword", or one of its skins, such as "sword_01". Null for none.</summary>
    public string? Right { get; set; }

    /// <summary>Weapon in the left hand; null for none.</summary>
    public string? Left { get; set; }

    /// <summary>Template of the visual effect around the weapons; null for none. Weapons that are skins, such as "sword_01", have their own effect.</summary>
    public string? Effect { get; set; }

    /// <summary>Radius of the character's collider, in meters. Null for the default.</summary>
    public float? Radius { get; set; }

    /// <summary>Height of the character's collider, in meters. Null for the default.</summary>
    public float? Height { get; set; }

    /// <summary>Center of the collider relative to the character's feet, as "x y z" in meters. Null for a center at half the collider's height.</summary>
    public string? Center { get; set; }

    /// <summary>
    /// How loosely single parts of hair and clothes swing in this skin, from 0 (almost rigid) to 1 (hang freely): "Tail 0.4, Cape 0.7". All other parts keep the
    /// value from the model. Other skins do not inherit this value.
    /// </summary>
    public string Loose { get; set; } = "";

    /// <summary>Material that decides the sound of a hit, such as "stone".</summary>
    public string MadeOf { get; set; } = "flesh";

    /// <summary>Name of the cries that an enemy utters instead of words. Empty for companions, who speak.</summary>
    protected virtual string Voice => "";

    /// <summary>Name of the default animations and paths for this type of weapon.</summary>
    protected string Kind => Fights == WeaponType.Small ? "SmallArms" : $"{Fights}Weapon";

    protected object ToRecord(string model, string animator, string? dormAnimator = null, bool isArmed = true) => new
    {
        baseAssetMenu = new
        {
            basePrefab = model + ".prefab",
            dynamicBoneInfosPrefab = model + ".prefab",
            cylinderCollider = new { center = Center ?? (Height is { } height ? FormattableString.Invariant($"0 {height / 2} 0") : null), radius = Radius, height = Height },
            battleAnimator = animator + ".controller",
            dormAnimator,
            routeAssetMenu = Fights == WeaponType.HorsePython ? null : (Route ?? Kind) + ".asset",
        },
        faceMat = (Face ?? model) + "_face.mat",
        bodyMat = (Body ?? model) + "_body.mat",
        transparentMat = (Transparent ?? model) + "_transparent.mat",
        rightWeapon = isArmed ? Weapon(Right) : null,
        leftWeapon = isArmed ? Weapon(Left) : null,
        softness = Loose.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(static part => part.Split(' '))
            .ToDictionary(static part => part[0], static part => AttributeReader.ParseNumber(part[^1])),
        madeOf = MadeOf,
        voice = Voice,
    };

    object? Weapon(string? name) => string.IsNullOrEmpty(name) ? null : name.Contains('_') ? name + ".asset" : new
    {
        weaponBaseAssetMenu = new { basePrefab = name + ".prefab" },
        weaponMaterials = name + "_weapon.mat",
        effect = Effect is null ? null : Effect + ".prefab",
    };
}
