using System.Text.RegularExpressions;

namespace Kelto.AssetBundles;

/// <summary>Tells by its path in which bundle an asset lies.</summary>
public static class AssetBundlePath
{
    /// <summary>Ends the name of every bundle, by which it is told from other labels.</summary>
    public const string variant = ".road";

    static readonly Regex[] definitions =
    [
        new(@"Audio/\w*"), new(@"BackGround/\d{2}/\d{5}/\d{2}"), new(@"Character/\d{2}/\d{2}0{3}"), new(@"Character/\d{2}/\d{5}/\d{2}"),
    ];

    /// <summary>Null where no bundle has such assets.</summary>
    public static string? GetAssetBundleNameFromAssetName(string assetName)
        => definitions.Select(definition => definition.Match(assetName)).FirstOrDefault(static match => match.Success) is { } found ? found.Value.ToLowerInvariant() + variant : null;
}
