namespace Baker;

/// <summary>Sources that are baked together. If one of them changes, all of them are baked again.</summary>
sealed record BakeJob(SourceFile[] Sources, Func<IEnumerable<Baked>> Bake)
{
    /// <summary>True if the job needs hundreds of megabytes of memory.</summary>
    public bool IsLarge { get; init; }

    /// <summary>Bakes the sources and writes the results to the content folder. Equal results share one file.</summary>
    public IEnumerable<CatalogEntry> Run(BuildCache store)
    {
        var files = new Dictionary<byte[], ContentFile>();
        foreach (var baked in Bake())
        {
            if (!files.TryGetValue(baked.Bytes, out var file)) files[baked.Bytes] = file = store.Write(baked.Bytes);
            yield return new CatalogEntry(baked.Kind, baked.Key, file, [], baked.Details);
        }
    }
}
