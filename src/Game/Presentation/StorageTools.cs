namespace Kelto;

/// <summary>Helpers for the cards of units, accessories and items.</summary>
static class StorageTools
{
    public const int MaxNameLength = 5;

    const int StarWidth = 24, MaxStars = 5;

    /// <summary>Shortens a name that does not fit below a card.</summary>
    public static string Shorten(string name) => name.Length > MaxNameLength ? name[..(MaxNameLength - 1)] + ".." : name;

    /// <summary>Shows the stars of a rarity by setting the width of their row.</summary>
    public static void ShowStars(this RectTransform row, int rarity) => row.Width = StarWidth * Math.Clamp(rarity, 0, MaxStars);
}
