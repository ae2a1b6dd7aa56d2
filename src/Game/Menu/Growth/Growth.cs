namespace Kelto.MainScene;

/// <summary>Data for the result window after an upgrade of a unit, or after the reset of a reform.</summary>
/// <param name="Old">The unit's values before the change, from <see cref="GrowthResult.ValuesOf"/>.</param>
public sealed record Growth(string Title, string Text, int[] Old)
{
    public (ReformContentsPreset? Before, ReformContentsPreset After)? Contents { get; init; }

    public (SoulStoneInfo? Before, SoulStoneInfo After)? Souls { get; init; }

    /// <summary>Part of the unit's page that shows the change. It is highlighted when the result window closes.</summary>
    public required Component Place { get; init; }

    /// <summary>True if the change has unlocked an accessory slot.</summary>
    public bool HasNewPlace { get; init; }
}
