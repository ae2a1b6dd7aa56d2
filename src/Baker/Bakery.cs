using System.Collections.Concurrent;
using System.Reflection;
using System.Text;
using System.Xml;
using Newtonsoft.Json;
using Baker.Foes;
using Baker.Portraits;

namespace Baker;

/// <summary>
/// Turns all that lies in content/ into what the client loads. Each job is known by the hash of its sources and of its code,
/// and what came out of it is remembered under that name, so that only what has changed is baked. So is each kind of sources as a whole.
/// </summary>
sealed class Bakery
{
    readonly string root, stamp, things;
    readonly SourceKind[] kinds;
    readonly Storehouse store;
    readonly CodeHashes code;
    readonly ConcurrentBag<string> errors = [];

    public Bakery(string root, SourceKind[] kinds)
    {
        (this.root, this.kinds) = (root, kinds);
        store = new Storehouse(root);
        code = new CodeHashes(store.Notes);
        stamp = Path.Combine(store.Notes, "stamp");
        things = Path.Combine(root, SourcedThing.ListPath);
    }

    /// <summary>Told when there is something to do.</summary>
    public event Action? Started;

    /// <summary>Returns what is wrong with the sources. Only when nothing is does the new content take the place of the old.</summary>
    public IReadOnlyCollection<string> Bake()
    {
        using var turn = WaitForTurn();
        var files = ReadSources();
        var codes = kinds.Select(CodeOf).ToArray();
        var all = Storehouse.NameOf([code.Of(typeof(Bakery)), .. codes, .. files.Select(Identify)]);
        if (IsDone(all)) return [];

        Started?.Invoke();
        var batches = kinds.Zip(codes, (kind, code) => new Batch(kind, code, [.. files.Where(file => kind.Takes(file) && !file.Path.EndsWith(CatalogWriter.KeysName))])).ToList();
        new Oven().Run(batches.SelectMany(batch => Plan(batch).Select(job => (job.IsLarge, new Action(() => Bake(job, batch))))));

        var baked = batches.SelectMany(static batch => batch.Baked).ToLookup(static made => Baked.IsNeed(made.Entry));
        var catalog = new Catalog(new CatalogWriter(files, errors.Add).Write(baked[false].Select(static made => (made.Source, made.Entry))));
        // What is broken is missing, too; that need not be told.
        if (errors.IsEmpty)
            foreach (var need in baked[true])
                if (Baked.FindMissing(need.Entry, catalog) is { } problem) errors.Add(problem);
        if (errors.IsEmpty)
        {
            foreach (var batch in batches) Remember(batch);
            Storehouse.WriteWhole(things, Encoding.UTF8.GetBytes(string.Join('\n', baked[false]
                .Select(static made => new SourcedThing(made.Entry.Kind, made.Entry.Key, made.Source.Path).ToString()).Order(StringComparer.Ordinal))));
            store.Publish(catalog);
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
                return new FileStream(Path.Combine(store.Notes, "turn"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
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
        SourceFile[] written = [.. Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Where(path => !Path.GetFileName(path).StartsWith('.'))
            .Order(StringComparer.Ordinal)
            .AsParallel().AsOrdered()
            .Select(path => new SourceFile(Path.GetRelativePath(folder, path).Replace('\\', '/'), File.ReadAllBytes(path)))];
        return [.. written.Select(file => FoeDrawing.Draw(file, () => code.Of(typeof(FoeDrawing)))), .. PortraitSources.Draw(written, () => code.Of(typeof(PortraitSources)))];
    }

    /// <summary>Returns the hash of all that decides what becomes of a source: code, and values that the kind was created with.</summary>
    string CodeOf(SourceKind kind) => Storehouse.NameOf(
    [
        code.Of(typeof(BakeJob)), code.Of(kind.GetType()),
        .. kind.GetType().GetFields(BindingFlags.Instance | BindingFlags.NonPublic).Select(field => $"{field.GetValue(kind)}"),
    ]);

    bool IsDone(string all)
        => File.Exists(stamp) && File.ReadAllText(stamp) == all && File.Exists(things) && store.ReadPublished() is { } last && store.HasAll(last.Entries);

    /// <summary>Takes what is known of a kind of sources, or divides them into jobs.</summary>
    IEnumerable<BakeJob> Plan(Batch batch)
    {
        if (store.Recall(batch.Note) is not { } known)
            return batch.Sources.Length == 0 ? [] : Guard(batch.Sources[0], () => batch.Kind.Plan(batch.Sources).ToArray()) ?? [];
        batch.IsKnown = true;
        var sources = batch.Sources.ToDictionary(static file => file.Path);
        foreach (var entry in known) batch.Baked.Add(new Made(sources[entry.Labels[0]], entry.Labels[1], entry));
        return [];
    }

    void Bake(BakeJob job, Batch batch)
    {
        var note = Storehouse.NameOf([batch.Code, .. job.Sources.Select(Identify)]);
        foreach (var entry in Guard(job.Sources[0], () => store.Recall(note) ?? store.Keep(note, job.Run(store))) ?? []) batch.Baked.Add(new Made(job.Sources[0], note, entry));
    }

    void Remember(Batch batch)
    {
        if (!batch.IsKnown) store.Keep(batch.Note, batch.Baked.Select(static made => made.Entry with { Labels = [made.Source.Path, made.Note] }));
        foreach (var made in batch.Baked) store.Need(made.Note);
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

    static string Identify(SourceFile file) => file.Path + file.Hash;

    /// <summary>All sources of a kind, and what becomes of them.</summary>
    sealed class Batch(SourceKind kind, string code, SourceFile[] sources)
    {
        public SourceKind Kind => kind;

        public string Code => code;

        public SourceFile[] Sources => sources;

        public string Note { get; } = Storehouse.NameOf(["all", code, .. sources.Select(Identify)]);

        /// <summary>Nothing of it has changed.</summary>
        public bool IsKnown { get; set; }

        public ConcurrentBag<Made> Baked { get; } = [];
    }

    /// <summary>One thing that was baked, the first of its sources, and the note that remembers it.</summary>
    sealed record Made(SourceFile Source, string Note, CatalogEntry Entry);
}
