namespace Kelto.MainScene;

/// <summary>Content of the confirmation dialog <see cref="GrowthWindow"/>.</summary>
public sealed record GrowthConfirmation(string Title, string Text)
{
    /// <summary>IDs of the items that the action costs.</summary>
    public int[] Materials { get; init; } = [];

    /// <summary>Required quantity of each item in <see cref="Materials"/>.</summary>
    public int[] Quantities { get; init; } = [];

    /// <summary>Items whose quantity changes. The change is negative for items that the player spends.</summary>
    public (int Item, int Change)[] Changes { get; init; } = [];

    public int Coins { get; init; }

    /// <summary>Soul stones in the slot before and after the change. Null if the player confirms an upgrade without soul stones.</summary>
    public (SoulStoneInfo? Before, SoulStoneInfo? After)? SoulStones { get; init; }
}
