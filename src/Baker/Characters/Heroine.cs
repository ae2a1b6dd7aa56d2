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
    public string Right { get; set; } = "";

    public string Left { get; set; } = "";

    public Personality Personality { get; set; }

    public IEnumerable<KeyValuePair<string, object>> MakeRecords()
    {
        yield return new($"C_01_{Number:00000}_01", Look(Figure, Right, Left));
        yield return new($"C_04_{Number:00000}_01", Look(Figure));
        yield return new($"C_04_{Number:00000}_02", Look(Figure + "_bath"));
    }

    object Look(string figure, string right = "", string left = "")
        => Looks.Of(figure, Looks.KindOf(Fights), Fights, dormAnimator: $"Dorm{Personality}.controller", right: right, left: left);
}
