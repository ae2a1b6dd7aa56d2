namespace Kelto.MainScene;

/// <summary>What has made a unit grow.</summary>
/// <param name="Old">What <see cref="GrowthResult.ValuesOf"/> her was before.</param>
public sealed record Growth(string Title, string Text, int[] Old)
{
    public (ReformContentsPreset? Before, ReformContentsPreset After)? Contents { get; init; }

    public (SoulStoneInfo? Before, SoulStoneInfo After)? Souls { get; init; }

    /// <summary>She can wear another accessory.</summary>
    public bool HasNewPlace { get; init; }
}
