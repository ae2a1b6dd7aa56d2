using Kelto;

namespace Baker.Characters;

/// <summary>A woman in her looks: in battle, at home, in her bathrobe, and in what else she fights.</summary>
sealed class Heroine
{
    /// <summary>That of her row.</summary>
    public int Number { get; set; }

    public string Figure { get; set; } = "";

    public WeaponType Fights { get; set; }

    /// <summary>The weapons in her hands.</summary>
    public string? Right { get; set; }

    public string? Left { get; set; }

    /// <summary>What drifts about them.</summary>
    public string? Effect { get; set; }

    public Personality Personality { get; set; }

    /// <summary>What else she can wear in battle: "snow" is the dress "luo-hanting_snow".</summary>
    public string? Outfit { get; set; }

    public IEnumerable<KeyValuePair<string, object>> MakeRecords()
    {
        yield return new($"C_01_{Number:00000}_01", InBattle(Figure));
        if (Outfit is not null) yield return new($"C_01_{Number:00000}_02", InBattle($"{Figure}_{Outfit}"));
        yield return new($"C_04_{Number:00000}_01", AtHome(Figure));
        yield return new($"C_04_{Number:00000}_02", AtHome(Figure + "_bath"));
    }

    object InBattle(string figure) => new Look(figure, Fights) { RightWeapon = Weapon(Right), LeftWeapon = Weapon(Left) }.ToRecord();

    object AtHome(string figure) => new Look(figure, Fights) { DormAnimator = $"Dorm{Personality}.controller" }.ToRecord();

    object? Weapon(string? name) => name is null ? null : new
    {
        weaponBaseAssetMenu = new { basePrefab = name + ".prefab" },
        weaponMaterials = name + "_weapon.mat",
        effect = Effect is null ? null : Effect + ".prefab",
    };
}
