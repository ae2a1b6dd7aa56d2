namespace Baker;

/// <summary>
/// Puts together the catalog: adds the further keys that the files "keys.txt" give to things beside them,
/// and the labels that "labels.txt" gives to whole folders.
/// </summary>
sealed class CatalogWriter(SourceFile[] files, Action<string> fail)
{
    public const string KeysName = "/keys.txt";

    public List<CatalogEntry> Write(IEnumerable<(SourceFile Source, CatalogEntry Entry)> baked)
    {
        var labels = files.Where(file => file.Path == "labels.txt").SelectMany(ReadLines).ToArray();
        var entries = new Dictionary<(string Kind, string Key), CatalogEntry>();
        var places = new Dictionary<string, List<CatalogEntry>>();
        foreach (var (source, entry) in baked.OrderBy(item => item.Entry.Key, StringComparer.Ordinal).ThenBy(item => item.Entry.Kind, StringComparer.Ordinal))
        {
            var labelled = entry with { Labels = [.. labels.Where(line => line.Words.Any(source.Path.StartsWith)).Select(line => line.Name)] };
            Add(source, 0, labelled);
            if (!places.TryGetValue(source.Folder, out var place)) places[source.Folder] = place = [];
            place.Add(labelled);
        }

        foreach (var file in files.Where(file => file.Path.EndsWith(KeysName)))
            foreach (var (name, others, line) in ReadLines(file))
            {
                var named = places.GetValueOrDefault(file.Folder)?.Where(entry => entry.Key == name).ToArray() ?? [];
                if (named.Length == 0) fail(new SourceError(file, line, $"There is no \"{name}\" in this folder.").Message);
                foreach (var entry in named)
                    foreach (var other in others) Add(file, line, entry with { Key = other });
            }
        return [.. entries.Values];

        void Add(SourceFile source, int line, CatalogEntry entry)
        {
            if (!entries.TryAdd((entry.Kind, entry.Key), entry))
                fail(new SourceError(source, line, $"There is another {entry.Kind} \"{entry.Key}\".").Message);
        }
    }

    /// <summary>Lines of the form "name: word word"; those that begin with "#" are remarks.</summary>
    IEnumerable<(string Name, string[] Words, int Line)> ReadLines(SourceFile file)
    {
        var line = 0;
        foreach (var text in file.ReadText().Split('\n'))
        {
            line++;
            if (text.Trim() is "" or ['#', ..]) continue;
            var parts = text.Split(':', 2);
            if (parts.Length == 2) yield return (parts[0].Trim(), parts[1].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries), line);
            else fail(new SourceError(file, line, "Expected a name, a colon and further words.").Message);
        }
    }
}
