using System.Text.RegularExpressions;

namespace Kelto.AssetBundles;

/// <summary>In which bundle a thing lies, by its path.</summary>
public static partial class AssetBundlePath
{
    /// <summary>What the names of all bundles end with.</summary>
    public const string variant = ".mist";

    /// <summary>The first that fits counts.</summary>
    static readonly Regex[] definitions = [Audio(), BackGround(), SharedCharacter(), Character()];

    public static string NameOf(string label) => label.ToLowerInvariant() + variant;

    /// <summary>Null for what lies in none.</summary>
    public static string? GetAssetBundleNameFromAssetName(string assetName)
        => definitions.Select(definition => definition.Match(assetName)).FirstOrDefault(static found => found.Success) is { } match ? NameOf(match.Value) : null;

    [GeneratedRegex(@"Audio/\w*")]
    private static partial Regex Audio();

    [GeneratedRegex(@"BackGround/\d{2}/\d{5}/\d{2}")]
    private static partial Regex BackGround();

    /// <summary>What all skins of a character share.</summary>
    [GeneratedRegex(@"Character/\d{2}/\d{2}0{3}")]
    private static partial Regex SharedCharacter();

    [GeneratedRegex(@"Character/\d{2}/\d{5}/\d{2}")]
    private static partial Regex Character();
}
