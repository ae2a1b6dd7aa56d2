namespace Kelto;

/// <summary>What all cards have in common.</summary>
static class StorageTools
{
    public const int MostLetters = 5;

    const int StarWidth = 24, MostStars = 5;

    /// <summary>A name as it fits below a card.</summary>
    public static string Shorten(string name) => name.Length > MostLetters ? name[..(MostLetters - 1)] + ".." : name;

    /// <summary>A row of stars is as wide as there are any.</summary>
    public static void ShowStars(this RectTransform row, int rarity) => row.Width = StarWidth * Math.Clamp(rarity, 0, MostStars);
}
