namespace Kelto.MainScene;

/// <summary>Data for the result window after an upgrade of a unit, or after the reset of a reform.</summary>
/// <param name="OldStats">The unit's values before the change, from <see cref="GrowthResult.GetStats"/>.</param>
public sealed record GrowthResultData(string Title, string Text, int[] OldStats)
{
    public (ReformContentsPreset? Before, ReformContentsPreset After)? ReformOptions { get; init; }

    public (SoulStoneInfo? Before, SoulStoneInfo After)? SoulStones { get; init; }

    /// <summary>Part of the unit's page that shows the change. It is highlighted when the result window closes.</summary>
    public required Component ChangedPart { get; init; }

    /// <summary>True if the change has unlocked an accessory slot.</summary>
    public bool HasNewSlot { get; init; }
}
