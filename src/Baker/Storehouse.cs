using System.Collections.Concurrent;
using System.Text;

namespace Baker;

/// <summary>Keeps what has been baked, and under the hash of what it was made of a note of it.</summary>
sealed class Storehouse(string root)
{
    readonly string output = Directory.CreateDirectory(Path.Combine(root, "artifacts/content")).FullName;

    /// <summary>The notes that this run has needed.</summary>
    readonly ConcurrentDictionary<string, bool> needed = new();

    /// <summary>Where the notes lie.</summary>
    public string Notes { get; } = Directory.CreateDirectory(Path.Combine(root, "artifacts/baked")).FullName;

    /// <summary>The name of what is made of these: the same only for the same parts.</summary>
    public static string NameOf(IEnumerable<string> parts) => ContentFile.Of(Encoding.UTF8.GetBytes(string.Join('\n', parts))).Name;

    /// <summary>A note that is not needed is thrown away when the next content is published.</summary>
    public void Need(string note) => needed[note] = true;

    /// <summary>What came out of the same before, if all of it is still there.</summary>
    public IReadOnlyCollection<CatalogEntry>? Recall(string note)
    {
        Need(note);
        var path = Path.Combine(Notes, note);
        if (!File.Exists(path)) return null;
        var known = Catalog.Read(File.ReadAllBytes(path)).Entries;
        return HasAll(known) ? known : null;
    }

    /// <summary>Returns the bytes that are stored under a name. The first time, makes and stores them.</summary>
    public byte[] GetOrMake(string name, Func<byte[]> make)
    {
        var path = Path.Combine(Notes, name);
        if (File.Exists(path)) return File.ReadAllBytes(path);
        var bytes = make();
        WriteWhole(path, bytes);
        return bytes;
    }

    public bool HasAll(IEnumerable<CatalogEntry> entries) => entries.All(entry => Baked.IsNeed(entry) || Has(entry.File));

    bool Has(ContentFile file) => new FileInfo(Path.Combine(output, file.Name)) is { Exists: true } found && found.Length == file.Size;

    /// <summary>The content that games show until the new one takes its place.</summary>
    public Catalog? ReadPublished()
    {
        var latest = Path.Combine(output, ContentFile.LatestName);
        return File.Exists(latest) && ContentFile.Parse(File.ReadAllText(latest)) is var file && Has(file) ? Catalog.Read(File.ReadAllBytes(Path.Combine(output, file.Name))) : null;
    }

    public IReadOnlyCollection<CatalogEntry> Keep(string note, IEnumerable<CatalogEntry> entries)
    {
        var made = new Catalog(entries);
        WriteWhole(Path.Combine(Notes, note), made.Write());
        return made.Entries;
    }

    /// <summary>Makes this the content that games load. Nothing is deleted.</summary>
    public ContentFile PublishPart(Catalog catalog)
    {
        var file = Write(catalog.Write());
        WriteWhole(Path.Combine(output, ContentFile.LatestName), Encoding.ASCII.GetBytes(file.ToString()));
        return file;
    }

    /// <summary>Makes this the content that games load, and deletes the files of older content.</summary>
    public void Publish(Catalog catalog)
    {
        // A game that was started before may still load what it has not shown yet.
        var before = ReadPublished() ?? Catalog.Empty;
        var file = PublishPart(catalog);

        var used = catalog.Entries.Concat(before.Entries).Select(static entry => entry.File.Name).Append(file.Name).ToHashSet();
        foreach (var path in Directory.EnumerateFiles(output))
            if (Path.GetFileName(path) is var name && name != ContentFile.LatestName && !used.Contains(name)) File.Delete(path);
        foreach (var path in Directory.EnumerateFiles(Notes))
            if (ContentFile.IsName(Path.GetFileName(path).Split('.')[0]) && !needed.ContainsKey(Path.GetFileName(path))) File.Delete(path);
    }

    public ContentFile Write(byte[] bytes)
    {
        var file = ContentFile.Of(bytes);
        WriteWhole(Path.Combine(output, file.Name), bytes);
        return file;
    }

    public static void WriteWhole(string path, byte[] bytes)
    {
        var part = $"{path}.{Guid.NewGuid():N}";
        File.WriteAllBytes(part, bytes);
        File.Move(part, path, overwrite: true);
    }
}
