using System.Collections.Concurrent;
using System.Text;
using Kelto;

namespace Server;

/// <summary>The tables of one day, loaded at their first use. The server has its own copy, because the client replaces its tables at any time.</summary>
public sealed class Tables(string contentFolder, DateTime now)
{
    readonly ConcurrentDictionary<string, object> read = [];
    readonly Lazy<Catalog> catalog = new(() =>
    {
        var latest = ContentFile.Parse(File.ReadAllText(Path.Combine(contentFolder, ContentFile.LatestName)));
        return Catalog.Read(File.ReadAllBytes(Path.Combine(contentFolder, latest.Name)));
    });

    public DateTime Day { get; } = GameDay.Of(now);

    /// <summary>Returns the rows of a table, in the order of its file.</summary>
    /// <param name="file">Name of the table; null for the name of the class without "Preset".</param>
    public T[] All<T>(string? file = null) where T : class
        => (T[])read.GetOrAdd(file ?? typeof(T).Name.Replace("Preset", ""), name => TableReader.Read<T>(name, ReadText(name), Day));

    public T? Find<T>(int id) where T : Preset<T>, new() => Array.Find(All<T>(), row => row.ID == id);

    string ReadText(string table)
    {
        var entry = catalog.Value.Find("text", $"Preset_{table}.json") ?? throw new TableException(table, "the file is missing");
        var bytes = File.ReadAllBytes(Path.Combine(contentFolder, entry.File.Name));
        // A damaged table could still be readable, and its wrong numbers would change the accounts.
        if (ContentFile.Of(bytes) != entry.File) throw new TableException(table, $"the file {entry.File.Name} is damaged. Install the game again, or delete the file and run tools/bake");
        return Encoding.UTF8.GetString(bytes);
    }
}
