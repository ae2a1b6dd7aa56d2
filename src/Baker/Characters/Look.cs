using Kelto;

namespace Baker.Characters;

/// <summary>Whom a line describes: what she is made of, in one look. What is not written follows from the figure and the way in which she fights.</summary>
class Look
{
    /// <summary>By what the tables know her.</summary>
    public string Key { get; set; } = "";

    public string Figure { get; set; } = "";

    public WeaponType Fights { get; set; }

    /// <summary>Movements and ways to a target that are hers alone.</summary>
    public string? Animator { get; set; }

    public string? Route { get; set; }

    /// <summary>The colours of another figure, for each part.</summary>
    public string? Face { get; set; }

    public string? Body { get; set; }

    public string? Transparent { get; set; }

    /// <summary>The weapons in her hands: a shape, "sword", or one of its skins, "sword_01".</summary>
    public string? Right { get; set; }

    public string? Left { get; set; }

    /// <summary>What drifts about them. A skin has its own.</summary>
    public string? Effect { get; set; }

    /// <summary>The room that she takes, and where its middle is.</summary>
    public float? Radius { get; set; }

    public float? Height { get; set; }

    public string? Center { get; set; }

    /// <summary>What is heard when she is struck, if not flesh.</summary>
    public string MadeOf { get; set; } = "flesh";

    /// <summary>Whose cries she has who has no words.</summary>
    protected virtual string Voice => "";

    /// <summary>The name of the movements and of the ways to a target that go with the weapon.</summary>
    protected string Kind => Fights == WeaponType.Small ? "SmallArms" : $"{Fights}Weapon";

    protected object ToRecord(string figure, string animator, string? dormAnimator = null, bool isArmed = true) => new
    {
        baseAssetMenu = new
        {
            basePrefab = figure + ".prefab",
            dynamicBoneInfosPrefab = figure + ".prefab",
            cylinderCollider = new { center = Center ?? (Height is { } height ? FormattableString.Invariant($"0 {height / 2} 0") : null), radius = Radius, height = Height },
            battleAnimator = animator + ".controller",
            dormAnimator,
            routeAssetMenu = Fights == WeaponType.HorsePython ? null : (Route ?? Kind) + ".asset",
        },
        faceMat = (Face ?? figure) + "_face.mat",
        bodyMat = (Body ?? figure) + "_body.mat",
        transparentMat = (Transparent ?? figure) + "_transparent.mat",
        rightWeapon = isArmed ? Weapon(Right) : null,
        leftWeapon = isArmed ? Weapon(Left) : null,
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
