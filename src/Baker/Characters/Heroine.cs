using Kelto;

namespace Baker.Characters;

/// <summary>A woman in three looks: in battle, at home, and in her bathrobe.</summary>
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

    public IEnumerable<KeyValuePair<string, object>> MakeRecords()
    {
        yield return new($"C_01_{Number:00000}_01", new Look(Figure, Fights) { RightWeapon = Weapon(Right), LeftWeapon = Weapon(Left) }.ToRecord());
        yield return new($"C_04_{Number:00000}_01", AtHome(Figure));
        yield return new($"C_04_{Number:00000}_02", AtHome(Figure + "_bath"));
    }

    object AtHome(string figure) => new Look(figure, Fights) { DormAnimator = $"Dorm{Personality}.controller" }.ToRecord();

    object? Weapon(string? name) => name is null ? null : new
    {
        weaponBaseAssetMenu = new { basePrefab = name + ".prefab" },
        weaponMaterials = name + "_weapon.mat",
        effect = Effect is null ? null : Effect + ".prefab",
    };
}
