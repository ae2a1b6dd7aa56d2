using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>List of everything that the baked content contains. As text, it has one line for each entry.</summary>
public sealed class Catalog
{
    /// <summary>
    /// Kind of an entry for a source file that must still be converted (baked) into an asset. Such entries exist when the game is started from its source code
    /// for the first time.
    /// </summary>
    public const string Unbaked = "unbaked";

    readonly Dictionary<(string Kind, string Key), CatalogEntry> entries = [];

    public Catalog(IEnumerable<CatalogEntry> all)
    {
        foreach (var entry in all) entries[(entry.Kind, entry.Key)] = entry;
        IsComplete = !entries.Keys.Any(static entry => entry.Kind == Unbaked);
    }

    public static Catalog Empty { get; } = new([]);

    public IReadOnlyCollection<CatalogEntry> Entries => entries.Values;

    /// <summary>False if some sources are still to be baked.</summary>
    public bool IsComplete { get; }

    public CatalogEntry? Find(string kind, string key) => entries.GetValueOrDefault((kind, key));

    /// <summary>Returns true if one of the sources that are still to be baked can become an asset with this key.</summary>
    public bool Expects(string kind, string key) => !IsComplete && entries.Values.Any(entry => entry.CanBecome(kind, key));

    /// <summary>Returns the files of all entries that have at least one of the labels. Each file appears once.</summary>
    public IEnumerable<ContentFile> FilesOf(IEnumerable<string> labels)
    {
        var wanted = labels.ToHashSet();
        return entries.Values.Where(entry => entry.Labels.Any(wanted.Contains)).Select(entry => entry.File).Distinct();
    }

    public byte[] Write()
    {
        var text = new StringBuilder();
        foreach (var (kind, key, file, labels, details) in entries.Values)
            text.Append(CultureInfo.InvariantCulture, $"{kind}\t{key}\t{file}\t{string.Join(',', labels)}\t{details}\n");
        return Encoding.UTF8.GetBytes(text.ToString());
    }

    public static Catalog Read(byte[] bytes)
    {
        var labels = new Dictionary<string, string[]>();
        return new Catalog(Encoding.UTF8.GetString(bytes).Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(ReadEntry));

        CatalogEntry ReadEntry(string line)
        {
            var parts = line.Split('\t');
            if (parts.Length != 5) throw new ContentException("The catalog contains an invalid line.");
            if (!labels.TryGetValue(parts[3], out var entryLabels))
                labels[parts[3]] = entryLabels = parts[3].Split(',', StringSplitOptions.RemoveEmptyEntries);
            return new CatalogEntry(parts[0], parts[1], ContentFile.Parse(parts[2]), entryLabels, parts[4]);
        }
    }
}
