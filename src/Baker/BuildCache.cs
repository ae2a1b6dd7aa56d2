using System.Collections.Concurrent;
using System.Text;

namespace Baker;

/// <summary>Stores baked files and a build cache. A cache entry lists the results of a job; its name (key) is a hash of the job's sources and code.</summary>
sealed class BuildCache(string root)
{
    readonly string output = Directory.CreateDirectory(Path.Combine(root, "artifacts/content")).FullName;

    /// <summary>Names of the cache entries that this run has used. All others are deleted when complete content is published.</summary>
    readonly ConcurrentDictionary<string, bool> usedEntries = new();

    /// <summary>Folder of the cache entries.</summary>
    public string CacheFolder { get; } = Directory.CreateDirectory(Path.Combine(root, "artifacts/baked")).FullName;

    /// <summary>Returns a hash of the texts, for use as the name of a cache entry. The same texts always give the same name.</summary>
    public static string HashOf(IEnumerable<string> parts) => ContentFile.Of(Encoding.UTF8.GetBytes(string.Join('\n', parts))).Name;

    /// <summary>Marks a cache entry as used. Entries that are not marked are deleted when complete content is published.</summary>
    public void MarkUsed(string key) => usedEntries[key] = true;

    /// <summary>Returns the stored results of an earlier bake. Null if there are none, or if one of their files is missing or incomplete.</summary>
    public IReadOnlyCollection<CatalogEntry>? Find(string key)
    {
        MarkUsed(key);
        var path = Path.Combine(CacheFolder, key);
        if (!File.Exists(path)) return null;
        return Read(path)?.Entries is { } entries && HasAll(entries) ? entries : null;
    }

    /// <summary>Returns the bytes that are stored under a name. If there are none, calls <paramref name="make"/> and stores its result.</summary>
    public byte[] GetOrMake(string name, Func<byte[]> make)
    {
        var path = Path.Combine(CacheFolder, name);
        if (File.Exists(path)) return File.ReadAllBytes(path);
        var bytes = make();
        WriteAtomically(path, bytes);
        return bytes;
    }

    public bool HasAll(IEnumerable<CatalogEntry> entries) => entries.All(entry => Baked.IsNeed(entry) || Has(entry.File));

    bool Has(ContentFile file) => new FileInfo(Path.Combine(output, file.Name)) is { Exists: true } found && found.Length == file.Size;

    /// <summary>Returns the catalog that games load at present. Null if nothing was published yet or if the catalog file is incomplete.</summary>
    public Catalog? ReadPublished()
    {
        var latest = Path.Combine(output, ContentFile.LatestName);
        return File.Exists(latest) && ContentFile.Parse(File.ReadAllText(latest)) is var file && Has(file) ? Read(Path.Combine(output, file.Name)) : null;
    }

    /// <summary>Returns null for a file in an older format.</summary>
    static Catalog? Read(string path)
    {
        try
        {
            return Catalog.Read(File.ReadAllBytes(path));
        }
        catch (ContentException)
        {
            return null;
        }
    }

    public IReadOnlyCollection<CatalogEntry> Store(string key, IEnumerable<CatalogEntry> entries)
    {
        var catalog = new Catalog(entries);
        WriteAtomically(Path.Combine(CacheFolder, key), catalog.Write());
        return catalog.Entries;
    }

    /// <summary>Publishes a catalog: games load it from now on. Deletes no files.</summary>
    public ContentFile PublishPart(Catalog catalog)
    {
        var file = Write(catalog.Write());
        WriteAtomically(Path.Combine(output, ContentFile.LatestName), Encoding.ASCII.GetBytes(file.ToString()));
        return file;
    }

    /// <summary>Publishes a catalog and deletes the files that neither it nor the previous catalog uses.</summary>
    public void Publish(Catalog catalog)
    {
        // Keep the files of the previous catalog: a running game may still load them.
        var before = ReadPublished() ?? Catalog.Empty;
        var file = PublishPart(catalog);

        var used = catalog.Entries.Concat(before.Entries).Select(static entry => entry.File.Name).Append(file.Name).ToHashSet();
        foreach (var path in Directory.EnumerateFiles(output))
            if (Path.GetFileName(path) is var name && name != ContentFile.LatestName && !used.Contains(name)) File.Delete(path);
        foreach (var path in Directory.EnumerateFiles(CacheFolder))
            if (ContentFile.IsName(Path.GetFileName(path).Split('.')[0]) && !usedEntries.ContainsKey(Path.GetFileName(path))) File.Delete(path);
    }

    public ContentFile Write(byte[] bytes)
    {
        var file = ContentFile.Of(bytes);
        WriteAtomically(Path.Combine(output, file.Name), bytes);
        return file;
    }

    public static void WriteAtomically(string path, byte[] bytes)
    {
        var part = $"{path}.{Guid.NewGuid():N}";
        File.WriteAllBytes(part, bytes);
        File.Move(part, path, overwrite: true);
    }
}
