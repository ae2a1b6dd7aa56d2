using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using System.Runtime.ExceptionServices;
using System.Text;
using System.Xml;
using System.Xml.Linq;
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
    /// <summary>Expected size of the results of one task, in bytes. Games show their progress by it.</summary>
    const int TypicalSize = 300_000;

    static readonly TimeSpan betweenParts = TimeSpan.FromSeconds(3);

    readonly string root, stamp, things;
    readonly SourceKind[] kinds;
    readonly Storehouse store;
    readonly CodeHashes code;
    readonly ConcurrentBag<string> errors = [];
    readonly ConcurrentDictionary<string, BakeTask> unbaked = [];
    readonly Stopwatch sincePart = Stopwatch.StartNew();

    public Bakery(string root, SourceKind[] kinds)
    {
        (this.root, this.kinds) = (root, kinds);
        store = new Storehouse(root);
        code = new CodeHashes(store.Notes);
        stamp = Path.Combine(store.Notes, "stamp");
        things = Path.Combine(root, SourcedThing.ListPath);
    }

    /// <summary>Reports which fraction of the tasks is finished (0 to 1). Raised when baking starts and after each task, on several threads. Not raised if nothing has changed.</summary>
    public event Action<float>? Progressed;

    /// <summary>Raised when games can load a part of the content that was just baked.</summary>
    public event Action? PartPublished;

    /// <summary>Bakes all sources that have changed, in the order of "labels.txt". Returns the errors in them. After an error, games keep the old content.</summary>
    /// <param name="onlyStart">Bakes only the sources with the first label, which a game needs for its start. The catalog names the others as unbaked.</param>
    public IReadOnlyCollection<string> Bake(bool onlyStart = false)
    {
        using var turn = WaitForTurn();
        var files = ReadSources();
        var codes = kinds.Select(CodeOf).ToArray();
        var all = Storehouse.NameOf([code.Of(typeof(Bakery)), .. codes, .. files.Select(Identify)]);
        if (IsDone(all)) return [];

        Progressed?.Invoke(0);
        var catalogs = new CatalogWriter(files, errors.Add);
        var batches = kinds.Zip(codes, (kind, code) => new Batch(kind, code, [.. files.Where(file => kind.Takes(file) && !file.Path.EndsWith(CatalogWriter.KeysName))])).ToList();
        var tasks = batches.AsParallel().SelectMany(batch => Plan(batch, catalogs)).Where(task => !TakeKnown(task))
            .OrderBy(task => catalogs.OrderOf(task.Source)).ThenByDescending(static task => task.Job.IsLarge).ToList();
        foreach (var task in tasks) unbaked[task.Note] = task;
        if (onlyStart) tasks.RemoveAll(task => catalogs.OrderOf(task.Source) > 0);
        var (finished, lastLabel) = (0, int.MaxValue);
        var isPart = !onlyStart && store.ReadPublished() is { IsComplete: false };
        new Oven().Run(tasks.Select(task => (task.Job.IsLarge, new Action(() =>
        {
            // The player may wait for a source with an error. Report it before baking the labels behind it.
            var label = catalogs.OrderOf(task.Source);
            if (label > lastLabel) return;
            if (!Bake(task) && isPart) lastLabel = label;
            Progressed?.Invoke((float)Interlocked.Increment(ref finished) / tasks.Count);
            if (isPart) PublishSometimes(files, batches);
        }))));
        var isRest = !onlyStart || unbaked.IsEmpty;
        if (isRest) Publish(catalogs, batches, all);
        // After an error, the game can still use what has no errors.
        if (isRest ? isPart && !errors.IsEmpty : errors.IsEmpty) PublishPart(files, batches);
        return [.. errors.Distinct().Order(StringComparer.Ordinal)];
    }

    /// <summary>Publishes the complete content if there are no errors.</summary>
    /// <param name="all">Identifies the sources and the code.</param>
    void Publish(CatalogWriter catalogs, List<Batch> batches, string all)
    {
        var baked = batches.SelectMany(static batch => batch.Baked).ToLookup(static made => Baked.IsNeed(made.Entry));
        // Sources with errors are listed as unbaked, so that their names in "keys.txt" are not reported as further errors.
        var catalog = new Catalog(catalogs.Write([.. baked[false].Select(static made => (made.Source, made.Entry)), .. ListUnbaked()]));
        // After an error, its assets are missing too. That needs no further message.
        if (errors.IsEmpty)
            foreach (var need in baked[true])
                if (Baked.FindMissing(need.Entry, catalog) is { } problem) errors.Add(problem);
        if (!errors.IsEmpty) return;

        foreach (var batch in batches) Remember(batch);
        ListThings(baked[false]);
        store.Publish(catalog);
        File.WriteAllText(stamp, all);
    }

    /// <summary>Publishes what is baked so far, if the last time was more than a few seconds ago.</summary>
    void PublishSometimes(SourceFile[] files, List<Batch> batches)
    {
        if (!Monitor.TryEnter(unbaked)) return;
        try
        {
            if (sincePart.Elapsed < betweenParts) return;
            PublishPart(files, batches);
            sincePart.Restart();
        }
        finally
        {
            Monitor.Exit(unbaked);
        }
    }

    /// <summary>Publishes what is baked so far. The catalog has an entry for each task that is left.</summary>
    void PublishPart(SourceFile[] files, List<Batch> batches)
    {
        File.Delete(stamp);
        // Taken first: a task that ends now is then in both lists rather than in none.
        var left = ListUnbaked();
        var baked = batches.SelectMany(static batch => batch.Baked).Where(static made => !Baked.IsNeed(made.Entry)).ToArray();
        // Keys of unbaked assets are missing; only the complete catalog shows errors.
        var catalog = new CatalogWriter(files, static _ => { }).Write([.. baked.Select(static made => (made.Source, made.Entry)), .. left]);
        ListThings(baked);
        store.PublishPart(new Catalog(catalog));
        PartPublished?.Invoke();
    }

    /// <summary>Returns an entry for each task that is not finished.</summary>
    (SourceFile Source, CatalogEntry Entry)[] ListUnbaked()
        => [.. unbaked.Values.Select(static task => (task.Source, CatalogEntry.ForUnbaked(task.Note, ContentFile.Parse($"{task.Note} {TypicalSize}"), task.Batch.AssetKinds, task.Names)))];

    /// <summary>Writes the list that the tools for content authors read.</summary>
    void ListThings(IEnumerable<Made> baked) => Storehouse.WriteWhole(things, Encoding.UTF8.GetBytes(string.Join('\n', baked
        .Select(static made => new SourcedThing(made.Entry.Kind, made.Entry.Key, made.Source.Path).ToString()).Order(StringComparer.Ordinal))));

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
        SourceFile[] all = [.. written.Select(file => FoeDrawing.Draw(file, () => code.Of(typeof(FoeDrawing)))), .. PortraitSources.Draw(written, () => code.Of(typeof(PortraitSources)))];
        var unchanged = written.ToHashSet();
        return Array.ConvertAll(all, file => unchanged.Contains(file) ? file : StoreDrawing(file));
    }

    /// <summary>Stores a drawing that code has made, because making all of them takes 10 seconds.</summary>
    SourceFile StoreDrawing(SourceFile file)
    {
        var note = Storehouse.NameOf(["drawing", Identify(file)]);
        store.Need(note);
        return new SourceFile(file.Path, file.Hash, () => store.GetOrMake(note, () => file.Bytes));
    }

    /// <summary>Returns the hash of all that decides what becomes of a source: code, and values that the kind was created with.</summary>
    string CodeOf(SourceKind kind) => Storehouse.NameOf(
    [
        code.Of(typeof(BakeJob)), code.Of(kind.GetType()),
        .. kind.GetType().GetFields(BindingFlags.Instance | BindingFlags.NonPublic).Select(field => $"{field.GetValue(kind)}"),
    ]);

    bool IsDone(string all)
        => File.Exists(stamp) && File.ReadAllText(stamp) == all && File.Exists(things) && store.ReadPublished() is { } last && store.HasAll(last.Entries);

    /// <summary>Returns the tasks of a kind. If nothing of the kind has changed, takes the results of the last time instead.</summary>
    IEnumerable<BakeTask> Plan(Batch batch, CatalogWriter catalogs)
    {
        if (store.Recall(batch.Note) is not { } known)
        {
            BakeJob[] jobs;
            try
            {
                jobs = batch.Sources.Length == 0 ? [] : [.. batch.Kind.Plan(batch.Sources)];
            }
            catch (Exception exception)
            {
                // One source has an error that prevents the division into jobs. A single job reports the error when the first of the sources is needed.
                jobs = [new BakeJob([.. batch.Sources.OrderByDescending(file => file.Path.EndsWith(batch.Kind.Ending)).ThenBy(catalogs.OrderOf)], () => Rethrow(exception))];
            }
            return jobs.Select(job => new BakeTask(batch, job, Storehouse.NameOf([batch.Code, .. job.Sources.Select(Identify)])));
        }
        batch.IsKnown = true;
        var sources = batch.Sources.ToDictionary(static file => file.Path);
        foreach (var entry in known) batch.Baked.Add(new Made(sources[entry.Labels[0]], entry.Labels[1], entry));
        return [];
    }

    /// <summary>Takes the results of an earlier bake. Returns false if there are none.</summary>
    bool TakeKnown(BakeTask task)
    {
        if (store.Recall(task.Note) is not { } known) return false;
        Take(task, known);
        return true;
    }

    /// <summary>Returns false if the sources have an error.</summary>
    bool Bake(BakeTask task)
    {
        if (Guard(task.Job.Sources, () => store.Keep(task.Note, task.Job.Run(store))) is not { } baked) return false;
        Take(task, baked);
        return unbaked.TryRemove(task.Note, out _);
    }

    static void Take(BakeTask task, IEnumerable<CatalogEntry> baked)
    {
        foreach (var entry in baked) task.Batch.Baked.Add(new Made(task.Source, task.Note, entry));
    }

    void Remember(Batch batch)
    {
        if (!batch.IsKnown) store.Keep(batch.Note, batch.Baked.Select(static made => made.Entry with { Labels = [made.Source.Path, made.Note] }));
        foreach (var made in batch.Baked) store.Need(made.Note);
    }

    /// <summary>Runs what reads sources; what is wrong with them goes to the errors.</summary>
    T? Guard<T>(SourceFile[] sources, Func<T> work) where T : class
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
                    XmlException xml => new SourceError(FindSource(sources, xml), xml.LineNumber, xml.Message).Message,
                    JsonReaderException json => new SourceError(sources[0], json.LineNumber, json.Message).Message,
                    _ => new SourceError(sources[0], 0, cause.ToString()).Message,
                });
            return null;
        }
    }

    /// <summary>Finds the source that an XML error belongs to. The exception only has the line.</summary>
    static SourceFile FindSource(SourceFile[] sources, XmlException error) => Array.Find(sources, source =>
    {
        try
        {
            XDocument.Parse(source.ReadText());
            return false;
        }
        catch (XmlException found)
        {
            return found.Message == error.Message;
        }
    }) ?? sources[0];

    static IEnumerable<Baked> Rethrow(Exception exception)
    {
        ExceptionDispatchInfo.Throw(exception);
        return [];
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

        /// <summary>Kinds of all assets that were baked so far.</summary>
        public IEnumerable<string> AssetKinds => Baked.Where(static made => !Baker.Baked.IsNeed(made.Entry)).Select(static made => made.Entry.Kind).Distinct();
    }

    /// <summary>A job with the note under which its results are stored.</summary>
    sealed record BakeTask(Batch Batch, BakeJob Job, string Note)
    {
        public SourceFile Source => Job.Sources[0];

        /// <summary>Names of the sources after which the assets are named. A poster is not named after the drawings that it shows.</summary>
        public IEnumerable<string> Names => Job.Sources.Where(file => Path.GetExtension(file.Path) == Path.GetExtension(Source.Path)).Select(static file => file.Name).Distinct();
    }

    /// <summary>One thing that was baked, the first of its sources, and the note that remembers it.</summary>
    sealed record Made(SourceFile Source, string Note, CatalogEntry Entry);
}
