namespace Baker;

/// <summary>One thing for the catalog. Several may share the same bytes.</summary>
sealed record Baked(string Kind, string Key, byte[] Bytes, string Details = "")
{
    const string Needed = "needs";

    /// <summary>Not for the catalog: something that a source names and another has to provide.</summary>
    public static Baked Need(AssetNeed need) => new($"{Needed} {need.Kind} {need.Place}", need.Key, []);

    public static bool IsNeed(CatalogEntry entry) => entry.Kind.StartsWith(Needed + " ", StringComparison.Ordinal);

    /// <summary>Says so where nobody provides it.</summary>
    public static string? FindMissing(CatalogEntry need, Catalog provided)
    {
        var (kind, place) = need.Kind.Split(' ', 3) is [_, var first, var rest] ? (first, rest) : throw new ArgumentException(need.Kind);
        if (provided.Find(kind, need.Key) is not null) return null;
        var known = provided.Entries.Where(entry => entry.Kind == kind).Select(static entry => entry.Key);
        return $"{place}: There is no {kind} \"{need.Key}\"{Spelling.Hint(need.Key, known)}.";
    }
}
