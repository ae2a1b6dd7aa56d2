namespace Baker;

/// <summary>A baked asset that becomes an entry of the catalog. Several assets can have the same bytes.</summary>
sealed record Baked(string Kind, string Key, byte[] Bytes, string Details = "")
{
    const string Needed = "needs";

    /// <summary>
    /// Returns an entry for an asset that a source uses but does not contain, such as a texture. The baker only checks that another source provides this asset.
    /// It does not write the entry to the catalog.
    /// </summary>
    public static Baked Need(AssetNeed need) => new($"{Needed} {need.Kind} {need.Place}", need.Key, []);

    /// <summary>Returns such an entry for an asset that a table or a story uses.</summary>
    /// <param name="place">File and line, or file, row and column, for the error message.</param>
    public static Baked Need(string kind, string key, string place) => new($"{Needed} {kind} {place}", key, []);

    public static bool IsNeed(CatalogEntry entry) => entry.Kind.StartsWith(Needed + " ", StringComparison.Ordinal);

    /// <summary>Returns an error message if the catalog <paramref name="provided"/> lacks the needed asset. Null if the catalog has the asset or expects it.</summary>
    public static string? FindMissing(CatalogEntry need, Catalog provided)
    {
        var (kind, place) = need.Kind.Split(' ', 3) is [_, var first, var rest] ? (first, rest) : throw new ArgumentException(need.Kind);
        if (provided.Find(kind, need.Key) is not null || provided.Expects(kind, need.Key)) return null;
        var providedKeys = provided.Entries.Where(entry => entry.Kind == kind).Select(static entry => entry.Key);
        return $"{place}: There is no {kind} \"{need.Key}\"{Spelling.Hint(need.Key, providedKeys)}.";
    }
}
