namespace Baker;

/// <summary>
/// Writes the catalog, which lists all assets that the game can load. A file "keys.txt" gives additional keys to the assets of its folder. The file
/// "labels.txt" gives a label to each group of sources; the game downloads all assets with the same label together.
/// </summary>
sealed class CatalogWriter(SourceFile[] files, Action<string> fail)
{
    public const string KeysName = "/keys.txt";

    const string LabelsPath = "labels.txt";

    readonly (string Name, string[] Words, int Line)[] labels = [.. files.Where(static file => file.Path == LabelsPath).SelectMany(file => ReadLines(file, fail))];

    /// <summary>
    /// Returns the index of the first label in "labels.txt" that applies to a source. For a source without a label, returns the number of labels, so that it
    /// comes last.
    /// </summary>
    public int OrderOf(SourceFile source) => Array.FindIndex(labels, label => Has(source, label.Words)) is >= 0 and var order ? order : labels.Length;

    public List<CatalogEntry> Write(IEnumerable<(SourceFile Source, CatalogEntry Entry)> baked)
    {
        var entries = new Dictionary<(string Kind, string Key), (SourceFile Source, CatalogEntry Entry)>();
        var entriesByFolder = new Dictionary<string, List<CatalogEntry>>();
        foreach (var (source, entry) in baked.OrderBy(item => item.Entry.Key, StringComparer.Ordinal).ThenBy(item => item.Entry.Kind, StringComparer.Ordinal))
        {
            var labelled = entry with { Labels = [.. labels.Where(line => Has(source, line.Words)).Select(line => line.Name)] };
            Add(source, 0, labelled);
            if (!entriesByFolder.TryGetValue(source.Folder, out var folderEntries)) entriesByFolder[source.Folder] = folderEntries = [];
            folderEntries.Add(labelled);
        }

        foreach (var (_, words, line) in labels)
            if (Array.Find(words, word => !Array.Exists(files, file => file.Path.StartsWith(word))) is { } unused)
                fail(new SourceError(files.First(static file => file.Path == LabelsPath), line, $"No source begins with \"{unused}\".").Message);

        foreach (var file in files.Where(file => file.Path.EndsWith(KeysName)))
            foreach (var (name, others, line) in ReadLines(file, fail))
            {
                var named = entriesByFolder.GetValueOrDefault(file.Folder)?.Where(entry => entry.Key == name || entry.CanBecome(null, name)).ToArray() ?? [];
                if (named.Length == 0) fail(new SourceError(file, line, $"There is no \"{name}\" in this folder.").Message);
                foreach (var entry in named)
                    foreach (var other in others) Add(file, line, entry with { Key = other });
            }
        return [.. entries.Values.Select(static item => item.Entry)];

        void Add(SourceFile source, int line, CatalogEntry entry)
        {
            if (entries.TryAdd((entry.Kind, entry.Key), (source, entry)) || entry.Kind == Catalog.Unbaked) return;
            var other = FindNamesake(entries[(entry.Kind, entry.Key)].Source, entry.Key);
            fail(new SourceError(line > 0 ? source : FindNamesake(source, entry.Key), line, $"There is another {entry.Kind} \"{entry.Key}\" in content/{other.Path}.").Message);
        }
    }

    /// <summary>Returns the file after which an asset is named. All small drawings of a folder are baked together, and only the first one is known here.</summary>
    /// <param name="first">The first file that was baked together with the asset.</param>
    SourceFile FindNamesake(SourceFile first, string key)
        => files.Where(file => file.Folder == first.Folder && Path.GetExtension(file.Path) == Path.GetExtension(first.Path) && key.StartsWith(file.Name))
            .MaxBy(static file => file.Name.Length) ?? first;

    static bool Has(SourceFile source, string[] paths) => Array.Exists(paths, source.Path.StartsWith);

    /// <summary>Returns the lines of a file. Each has the form "name: word word". Empty lines and lines that begin with "#" are skipped.</summary>
    static IEnumerable<(string Name, string[] Words, int Line)> ReadLines(SourceFile file, Action<string> fail)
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
