namespace Kelto.AssetBundles;

/// <summary>
/// List of the bundles in the content. Each label of the content files has a bundle. If a file has several labels, it is in the bundle of its last label, and
/// the bundles of its other labels depend on that bundle.
/// </summary>
public sealed class AssetBundleManifest(Catalog catalog)
{
    readonly ILookup<string, (string Label, CatalogEntry Entry)> bundles = (from entry in catalog.Entries from label in entry.Labels where label != "" select (label, entry))
        .ToLookup(static part => AssetBundlePath.NameOf(part.label));

    internal Catalog Catalog => catalog;

    public IEnumerable<string> GetAllAssetBundles() => bundles.Select(static bundle => bundle.Key);

    public string[] GetAllDependencies(string assetBundleName)
        => [.. bundles[assetBundleName].Select(static part => AssetBundlePath.NameOf(part.Entry.Labels[^1])).Distinct().Where(name => name != assetBundleName)];

    internal string[] LabelsOf(string assetBundleName) => [.. bundles[assetBundleName].Select(static part => part.Label).Distinct()];

    internal IEnumerable<CatalogEntry> EntriesOf(string assetBundleName) => bundles[assetBundleName].Select(static part => part.Entry);
}
