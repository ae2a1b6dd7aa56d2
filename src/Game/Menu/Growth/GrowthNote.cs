namespace Kelto.MainScene;

/// <summary>What a <see cref="GrowthWindow"/> says.</summary>
public sealed record GrowthNote(string Title, string Text)
{
    /// <summary>What it takes, shown beside what one has.</summary>
    public int[] Materials { get; init; } = [];

    /// <summary>How many of each.</summary>
    public int[] Quantities { get; init; } = [];

    /// <summary>Things that become more or fewer.</summary>
    public (int Item, int Change)[] Changes { get; init; } = [];

    public int Coins { get; init; }

    /// <summary>What is in a slot now, and what will be.</summary>
    public (SoulStoneInfo? Before, SoulStoneInfo? After)? Souls { get; init; }
}
