using System.Text.RegularExpressions;

namespace Kelto.AssetBundles;

/// <summary>Finds the bundle of an asset by its path.</summary>
public static partial class AssetBundlePath
{
    /// <summary>File extension of all bundles.</summary>
    public const string variant = ".mist";

    /// <summary>Patterns for the paths of assets. The first pattern that matches a path defines the name of the bundle.</summary>
    static readonly Regex[] definitions = [Audio(), BackGround(), SharedCharacter(), Character()];

    public static string NameOf(string label) => label.ToLowerInvariant() + variant;

    /// <summary>Returns the name of the bundle that contains an asset; null if the asset belongs to no bundle.</summary>
    public static string? GetAssetBundleNameFromAssetName(string assetName)
        => definitions.Select(definition => definition.Match(assetName)).FirstOrDefault(static result => result.Success) is { } match ? NameOf(match.Value) : null;

    [GeneratedRegex(@"Audio/\w*")]
    private static partial Regex Audio();

    [GeneratedRegex(@"BackGround/\d{2}/\d{5}/\d{2}")]
    private static partial Regex BackGround();

    /// <summary>Matches the paths of assets that all skins of a character share.</summary>
    [GeneratedRegex(@"Character/\d{2}/\d{2}0{3}")]
    private static partial Regex SharedCharacter();

    [GeneratedRegex(@"Character/\d{2}/\d{5}/\d{2}")]
    private static partial Regex Character();
}
