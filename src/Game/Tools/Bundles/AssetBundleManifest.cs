namespace Kelto.AssetBundles;

/// <summary>The bundles that the content has: the labels that are called so. What several of them name lies in the first, which the others then need.</summary>
public sealed class AssetBundleManifest
{
    readonly Dictionary<string, HashSet<string>> needs = [];

    public AssetBundleManifest(Catalog catalog)
    {
        foreach (var entry in catalog.Entries)
        {
            var bundles = Array.FindAll(entry.Labels, static label => label.EndsWith(AssetBundlePath.variant));
            foreach (var name in bundles)
            {
                if (!needs.TryGetValue(name, out var others)) needs[name] = others = [];
                if (name != bundles[0]) others.Add(bundles[0]);
            }
        }
    }

    public IReadOnlyCollection<string> GetAllAssetBundles() => needs.Keys;

    /// <summary>Which others a bundle needs itself.</summary>
    public IReadOnlyCollection<string> GetDependencies(string name) => needs.GetValueOrDefault(name) ?? [];
}
