namespace Engine;

/// <summary>One asset of the baked content. Several assets can be in one file.</summary>
public sealed record CatalogEntry(string Kind, string Key, ContentFile File, string[] Labels, string Details = "")
{
    /// <summary>Returns an entry for a source that is still to be baked.</summary>
    /// <param name="kinds">Kinds of assets that the source can become. If the list is empty, all kinds are possible.</param>
    /// <param name="names">Names of the files that are baked together.</param>
    public static CatalogEntry CreateUnbaked(string key, ContentFile file, IEnumerable<string> kinds, IEnumerable<string> names)
        => new(Catalog.Unbaked, key, file, [], $"{string.Join(',', kinds)} {string.Join(' ', names)}");

    /// <summary>
    /// Returns true if this is an unbaked source from which an asset with this key may be baked. Such a key contains the name of the source: "Movie_intro" can
    /// come from the source "intro".
    /// </summary>
    /// <param name="kind">Kind of the asset; null for any kind.</param>
    public bool CanBecome(string? kind, string key)
    {
        if (Kind != Catalog.Unbaked) return false;
        var words = Details.Split(' ');
        return (kind is null || words[0] == "" || words[0].Split(',').Contains(kind))
            && (Key == key || words.Skip(1).Any(name => $"_{key}".Contains($"_{name}", StringComparison.Ordinal)));
    }
}
