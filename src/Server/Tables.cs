using System.Collections.Concurrent;
using System.Text;
using Kelto;

namespace Server;

/// <summary>
/// The master data as they are on one day, read when they are first asked for. They are the server's own, since the client loads and replaces
/// its tables while the server answers.
/// </summary>
public sealed class Tables(string contentFolder, DateTime now)
{
    readonly ConcurrentDictionary<string, object> read = [];
    readonly Lazy<Catalog> catalog = new(() =>
    {
        var latest = ContentFile.Parse(File.ReadAllText(Path.Combine(contentFolder, ContentFile.LatestName)));
        return Catalog.Read(File.ReadAllBytes(Path.Combine(contentFolder, latest.Name)));
    });

    public DateTime Day { get; } = GameDay.Of(now);

    /// <summary>The rows in the order of their file, which is named like their class unless the caller names it.</summary>
    public T[] All<T>(string? file = null) where T : class
        => (T[])read.GetOrAdd(file ?? typeof(T).Name.Replace("Preset", ""), name => TableReader.Read<T>(name, ReadText(name), Day));

    public T? Find<T>(int id) where T : Preset<T>, new() => Array.Find(All<T>(), row => row.ID == id);

    string ReadText(string table)
    {
        var entry = catalog.Value.Find("text", $"Preset_{table}.json") ?? throw new TableException(table, "the file is missing");
        return Encoding.UTF8.GetString(File.ReadAllBytes(Path.Combine(contentFolder, entry.File.Name)));
    }
}
