using System.Collections.Concurrent;
using System.Text;
using System.Xml;
using Newtonsoft.Json;

namespace Baker;

/// <summary>
/// Turns all that lies in content/ into what the client loads. Each job is known by the hash of its sources and of its code,
/// and what came out of it is remembered under that name, so that only what has changed is baked.
/// </summary>
sealed class Bakery(string root, SourceKind[] kinds)
{
    readonly string memory = Directory.CreateDirectory(Path.Combine(root, "artifacts/baked")).FullName;
    readonly string output = Directory.CreateDirectory(Path.Combine(root, "artifacts/content")).FullName;
    readonly ConcurrentBag<string> errors = [];
    readonly ConcurrentDictionary<string, bool> remembered = new();
    readonly Dictionary<string, string[]> codes = [];

    /// <summary>Told when there is something to do.</summary>
    public event Action? Started;

    /// <summary>Returns what is wrong with the sources. Only when nothing is does the new content take the place of the old.</summary>
    public IReadOnlyCollection<string> Bake()
    {
        using var turn = WaitForTurn();
        var files = ReadSources();
        var codeOfKinds = kinds.Select(kind => HashOf(kind.Code.SelectMany(ReadCode))).ToArray();
        var all = HashOf([.. codeOfKinds, .. files.Select(Identify)]);
        var stamp = Path.Combine(memory, "stamp");
        if (File.Exists(stamp) && File.ReadAllText(stamp) == all && File.Exists(Path.Combine(output, Content.LatestName))) return [];

        var jobs = kinds.SelectMany((kind, i) => Plan(kind, files).Select(job => (Job: job, Code: codeOfKinds[i])));
        Started?.Invoke();
        var baked = new ConcurrentBag<(SourceFile Source, CatalogEntry Entry)>();
        Parallel.ForEach(Partitioner.Create(jobs, EnumerablePartitionerOptions.NoBuffering), item =>
        {
            foreach (var entry in Guard(item.Job.Sources[0], () => Do(item.Job, item.Code)) ?? []) baked.Add((item.Job.Sources[0], entry));
        });

        var catalog = new Catalog(new CatalogWriter(files, errors.Add).Write(baked.Where(static item => !Baked.IsNeed(item.Entry))));
        // What is broken is missing, too; that need not be told.
        if (errors.IsEmpty)
            foreach (var (_, entry) in baked)
                if (Baked.IsNeed(entry) && Baked.FindMissing(entry, catalog) is { } problem) errors.Add(problem);
        if (errors.IsEmpty)
        {
            Publish(catalog);
            File.WriteAllText(stamp, all);
        }
        return [.. errors.Distinct().Order(StringComparer.Ordinal)];
    }

    FileStream WaitForTurn()
    {
        while (true)
        {
            try
            {
                return new FileStream(Path.Combine(memory, "turn"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException)
            {
                Thread.Sleep(50);
            }
        }
    }

    SourceFile[] ReadSources()
    {
        var folder = Path.Combine(root, "content");
        return [.. Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Where(path => !Path.GetFileName(path).StartsWith('.'))
            .Order(StringComparer.Ordinal)
            .AsParallel().AsOrdered()
            .Select(path => new SourceFile(Path.GetRelativePath(folder, path).Replace('\\', '/'), File.ReadAllBytes(path)))];
    }

    string[] ReadCode(string place)
    {
        if (codes.TryGetValue(place, out var known)) return known;
        if (place == SourceKind.Types) return codes[place] = [.. AuthoredScreens.DescribeTypes()];
        var path = Path.Combine(root, place);
        string[] files = File.Exists(path) ? [path] : Directory.GetFiles(path, "*", SearchOption.AllDirectories);
        return codes[place] = [.. files.Order(StringComparer.Ordinal).Select(static file => ContentFile.Of(File.ReadAllBytes(file)).Name)];
    }

    IEnumerable<BakeJob> Plan(SourceKind kind, SourceFile[] files)
    {
        SourceFile[] own = [.. files.Where(file => kind.Takes(file) && !file.Path.EndsWith(CatalogWriter.KeysName))];
        return own.Length == 0 ? [] : Guard(own[0], () => kind.Plan(own).ToArray()) ?? [];
    }

    /// <summary>Runs what reads sources; what is wrong with them goes to the errors.</summary>
    T? Guard<T>(SourceFile source, Func<T> work) where T : class
    {
        try
        {
            return work();
        }
        catch (Exception exception)
        {
            foreach (var cause in exception is AggregateException many ? many.Flatten().InnerExceptions : [exception])
                errors.Add(cause switch
                {
                    SourceError or ContentException => cause.Message,
                    XmlException xml => new SourceError(source, xml.LineNumber, xml.Message).Message,
                    JsonReaderException json => new SourceError(source, json.LineNumber, json.Message).Message,
                    _ => new SourceError(source, 0, cause.ToString()).Message,
                });
            return null;
        }
    }

    IReadOnlyCollection<CatalogEntry> Do(BakeJob job, string code)
    {
        var name = HashOf([code, .. job.Sources.Select(Identify)]);
        remembered[name] = true;
        var note = Path.Combine(memory, name);
        if (File.Exists(note))
        {
            var known = Catalog.Read(File.ReadAllBytes(note)).Entries;
            if (known.All(entry => Baked.IsNeed(entry) || File.Exists(Path.Combine(output, entry.File.Name)))) return known;
        }

        var files = new Dictionary<byte[], ContentFile>();
        var made = new Catalog(job.Bake().Select(thing =>
        {
            if (!files.TryGetValue(thing.Bytes, out var file)) files[thing.Bytes] = file = Write(thing.Bytes);
            return new CatalogEntry(thing.Kind, thing.Key, file, [], thing.Details);
        }));
        WriteWhole(note, made.Write());
        return made.Entries;
    }

    void Publish(Catalog catalog)
    {
        var file = Write(catalog.Write());
        WriteWhole(Path.Combine(output, Content.LatestName), Encoding.ASCII.GetBytes(file.ToString()));

        var used = catalog.Entries.Select(entry => entry.File.Name).Append(file.Name).ToHashSet();
        foreach (var path in Directory.EnumerateFiles(output))
            if (Path.GetFileName(path) is var name && name != Content.LatestName && !used.Contains(name)) File.Delete(path);
        foreach (var path in Directory.EnumerateFiles(memory))
            if (ContentFile.IsName(Path.GetFileName(path)) && !remembered.ContainsKey(Path.GetFileName(path))) File.Delete(path);
    }

    ContentFile Write(byte[] bytes)
    {
        var file = ContentFile.Of(bytes);
        WriteWhole(Path.Combine(output, file.Name), bytes);
        return file;
    }

    static void WriteWhole(string path, byte[] bytes)
    {
        var part = $"{path}.{Guid.NewGuid():N}";
        File.WriteAllBytes(part, bytes);
        File.Move(part, path, overwrite: true);
    }

    static string Identify(SourceFile file) => file.Path + file.Hash;

    static string HashOf(IEnumerable<string> parts) => ContentFile.Of(Encoding.UTF8.GetBytes(string.Join('\n', parts))).Name;
}
