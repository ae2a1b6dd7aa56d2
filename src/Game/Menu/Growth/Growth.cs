namespace Kelto.MainScene;

/// <summary>What has made a unit grow, or less than she was.</summary>
/// <param name="Old">What <see cref="GrowthResult.ValuesOf"/> her was before.</param>
public sealed record Growth(string Title, string Text, int[] Old)
{
    public (ReformContentsPreset? Before, ReformContentsPreset After)? Contents { get; init; }

    public (SoulStoneInfo? Before, SoulStoneInfo After)? Souls { get; init; }

    /// <summary>Where her page tells of it from now on, which is seen last.</summary>
    public required Component Place { get; init; }

    /// <summary>She can wear another accessory.</summary>
    public bool HasNewPlace { get; init; }
}
