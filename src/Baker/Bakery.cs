using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using System.Runtime.ExceptionServices;
using System.Text;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Baker.Foes;
using Baker.Portraits;
using Kelto;

namespace Baker;

/// <summary>
/// Turns the files in content/ into the assets that the game loads. Only changed files are baked: the results of each job are stored under a hash of its
/// sources and its code, and are used again while this hash stays the same.
/// </summary>
sealed class Bakery
{
    /// <summary>Assumed size of the assets from a source that is not baked yet, in bytes. The game needs a size for its progress bar.</summary>
    const int TypicalSize = 300_000;

    static readonly TimeSpan partInterval = TimeSpan.FromSeconds(3);

    readonly string root, stampPath, sourceListPath;
    readonly SourceKind[] kinds;
    readonly BuildCache store;
    readonly CodeHashes code;
    readonly ConcurrentBag<string> errors = [];
    readonly ConcurrentDictionary<string, BakeTask> unbaked = [];
    readonly Stopwatch sinceLastPart = Stopwatch.StartNew();

    public Bakery(string root, SourceKind[] kinds)
    {
        (this.root, this.kinds) = (root, kinds);
        store = new BuildCache(root);
        code = new CodeHashes(store.CacheFolder);
        stampPath = Path.Combine(store.CacheFolder, "stamp");
        sourceListPath = Path.Combine(root, SourcedAsset.ListPath);
    }

    /// <summary>
    /// Reports the finished fraction of the tasks (0 to 1). Raised when baking starts and after each task, on several threads. Not raised if no source has
    /// changed.
    /// </summary>
    public event Action<float>? Progressed;

    /// <summary>Sources of which games keep an earlier version, because the new one or a source that it uses has an error.</summary>
    public IReadOnlyCollection<string> OldSources { get; private set; } = [];

    /// <summary>Raised when a part of the content is ready, while other sources are still being baked. Games can load this part at once.</summary>
    public event Action? PartPublished;

    /// <summary>Raised for each error as soon as it is found, on several threads.</summary>
    public event Action<string>? ErrorFound;

    /// <summary>Raised every 3 seconds while another process bakes.</summary>
    public event Action? Waiting;

    /// <summary>Ends this process. It is called if a command wants to bake at the same time. Null if the command must wait.</summary>
    public Action? HandOver { get; init; }

    /// <summary>
    /// Bakes all sources that have changed. The file "labels.txt" divides the sources into groups, which are baked in the order of that file. Returns the error
    /// messages; the list is empty if all sources are correct. If a source has an error, games keep its last correct version.
    /// </summary>
    /// <param name="onlyStart">If true, bakes only the first group, which a game needs for its start. The catalog lists all other sources as unbaked.</param>
    public IReadOnlyCollection<string> Bake(bool onlyStart = false)
    {
        try
        {
            using var turn = BakeTurn.Wait(store.CacheFolder, HandOver, () => Waiting?.Invoke());
            return BakeSources(onlyStart);
        }
        catch (Exception exception) when (DescribeStorageError(exception) is { } error)
        {
            return [error];
        }
    }

    IReadOnlyCollection<string> BakeSources(bool onlyStart)
    {
        var files = ReadSources();
        var codes = kinds.Select(CodeOf).ToArray();
        var all = BuildCache.HashOf([code.Of(typeof(Bakery)), .. codes, .. files.Select(Identify)]);
        if (IsDone(all)) return [];

        Progressed?.Invoke(0);
        var catalogs = new CatalogWriter(files, AddError);
        var batches = kinds.Zip(codes, (kind, code) => new Batch(kind, code, [.. files.Where(file => kind.Takes(file) && !file.Path.EndsWith(CatalogWriter.KeysName))])).ToList();
        var tasks = batches.AsParallel().SelectMany(batch => Plan(batch, catalogs)).Where(task => !UseCachedResults(task))
            .OrderBy(task => catalogs.OrderOf(task.Source)).ThenByDescending(static task => task.Job.IsLarge).ToList();
        foreach (var task in tasks) unbaked[task.Note] = task;
        if (onlyStart) tasks.RemoveAll(task => catalogs.OrderOf(task.Source) > 0);
        var (finished, lastLabel) = (0, int.MaxValue);
        var isPart = !onlyStart && store.ReadPublished() is { IsComplete: false };
        new Oven().Run(tasks.Select(task => (task.Job.IsLarge, new Action(() =>
        {
            // Labels divide the sources into groups, which are baked in order. After an error, skip all later groups, so that the error is reported soon. The
            // player may be waiting for the faulty source.
            var label = catalogs.OrderOf(task.Source);
            if (label > lastLabel) return;
            if (!Bake(task) && isPart) lastLabel = label;
            Progressed?.Invoke((float)Interlocked.Increment(ref finished) / tasks.Count);
            if (isPart) PublishSometimes(files, batches);
        }))));
        var isRest = !onlyStart || unbaked.IsEmpty;
        if (isRest) Publish(files, catalogs, batches, all);
        // Publish the finished assets even after an error, because the game can still use those of the correct sources.
        if (isRest ? isPart && !errors.IsEmpty : errors.IsEmpty) PublishPart(files, batches);
        return [.. errors.Distinct().Order(StringComparer.Ordinal)];
    }

    /// <summary>Publishes the complete content. After an error, games also keep all assets of the last complete catalog.</summary>
    /// <param name="all">Hash of all sources and of the baker's code. It is stored, so that the next bake can see that nothing has changed.</param>
    void Publish(SourceFile[] files, CatalogWriter catalogs, List<Batch> batches, string all)
    {
        var baked = batches.SelectMany(static batch => batch.Baked).ToLookup(static made => Baked.IsNeed(made.Entry));
        // List sources with errors as unbaked. Without their entries, each of their assets that "keys.txt" names would be reported as a further error.
        var catalog = new Catalog(catalogs.Write([.. baked[false].Select(static made => (made.Source, made.Entry)), .. ListUnbaked()]));
        var last = store.ReadPublished() is { IsComplete: true } complete ? complete : null;
        // A source with an error may still contain any of the old assets, so do not report yet that one of them is missing.
        var provided = last is null || unbaked.IsEmpty ? catalog : new Catalog([.. last.Entries, .. catalog.Entries]);
        // If all sources of a kind were baked together, only those that an error names are faulty. Authors can still save the others.
        var named = errors.Select(FileOf).ToHashSet();
        var faulty = unbaked.Values.SelectMany(task => task.BakedSources.Count() == 1 ? [task.Source] : task.BakedSources.Where(source => named.Contains(source.Path)))
            .Select(static source => source.Path).ToHashSet();
        var old = faulty.ToHashSet();
        foreach (var need in baked[true])
        {
            if (Baked.FindMissing(need.Entry, provided) is not { } problem) continue;
            AddError(problem);
            // If sources were baked together, all results belong to the first of them. The error names the source that really needs the missing asset.
            faulty.Add(need.Source.Path);
            old.Add(FileOf(problem));
        }
        if (!errors.IsEmpty)
        {
            OldSources = old;
            if (last is not null) PublishOver(last, files, [.. baked[false].Where(made => !faulty.Contains(made.Source.Path))]);
            return;
        }

        foreach (var batch in batches) StoreResults(batch);
        WriteSourceList(baked[false]);
        store.Publish(catalog);
        File.WriteAllText(stampPath, all);
    }

    /// <summary>Returns the path of the file that an error names: "story/101.txt" for "content/story/101.txt(3): …". Empty if it names none.</summary>
    static string FileOf(string error) => Regex.Match(error, @"^content/(.+?)(\(\d+\): |, (row|column) )").Groups[1].Value;

    /// <summary>Adds the assets of correct sources to the last catalog, so that an error does not stop the authors of other files.</summary>
    void PublishOver(Catalog last, SourceFile[] files, BakedAsset[] correct)
    {
        File.Delete(stampPath);
        // The errors in "keys.txt" are already reported.
        var added = new Catalog(new CatalogWriter(files, static _ => { }).Write(correct.Select(static made => (made.Source, made.Entry))));
        store.PublishPart(new Catalog([.. last.Entries.SelectMany(entry => KeepTexture(entry, added)), .. added.Entries]));

        var paths = files.Select(static file => file.Path).ToHashSet();
        WriteSourceList(correct, File.Exists(sourceListPath) ? SourcedAsset.ReadAll(sourceListPath).Where(asset => paths.Contains(asset.Source)) : []);
    }

    /// <summary>
    /// Returns the entry of an old asset. Small sprites share a texture, and the new texture does not contain a removed sprite. So the result for a removed sprite
    /// also contains an entry for the old texture.
    /// </summary>
    static CatalogEntry[] KeepTexture(CatalogEntry old, Catalog added)
    {
        if (old.Kind != "sprite" || added.Find(old.Kind, old.Key) is not null) return [old];
        // The details of a sprite begin with the key of its texture, see SpriteEntry.
        var words = old.Details.Split(' ', 2);
        if (added.Find("texture", words[0]) is not { } texture || texture.File == old.File) return [old];
        return [old with { Details = $"{old.File.Name} {words[1]}" }, old with { Kind = "texture", Key = old.File.Name, Details = "" }];
    }

    /// <summary>Publishes the finished assets, but at most once every 3 seconds.</summary>
    void PublishSometimes(SourceFile[] files, List<Batch> batches)
    {
        if (!Monitor.TryEnter(unbaked)) return;
        try
        {
            if (sinceLastPart.Elapsed < partInterval) return;
            PublishPart(files, batches);
            sinceLastPart.Restart();
        }
        finally
        {
            Monitor.Exit(unbaked);
        }
    }

    /// <summary>Publishes the finished assets. The catalog also has an entry for each unfinished task.</summary>
    void PublishPart(SourceFile[] files, List<Batch> batches)
    {
        File.Delete(stampPath);
        // List the unfinished tasks first. A task that ends between these two lines is then in both lists. In the opposite order, it would be in neither.
        var left = ListUnbaked();
        var baked = batches.SelectMany(static batch => batch.Baked).Where(static made => !Baked.IsNeed(made.Entry)).ToArray();
        // Ignore errors here: "keys.txt" may name assets that are not baked yet. Errors are reported when the complete catalog is written.
        var catalog = new CatalogWriter(files, static _ => { }).Write([.. baked.Select(static made => (made.Source, made.Entry)), .. left]);
        WriteSourceList(baked);
        store.PublishPart(new Catalog(catalog));
        PartPublished?.Invoke();
    }

    /// <summary>
    /// Returns a catalog entry for each unfinished task. If its sources are in several folders, the entry is repeated for each folder, because every "keys.txt"
    /// can only name assets of its own folder.
    /// </summary>
    (SourceFile Source, CatalogEntry Entry)[] ListUnbaked()
        => [.. from task in unbaked.Values from source in task.BakedSources.DistinctBy(static source => source.Folder)
            select (source, CatalogEntry.CreateUnbaked(task.Note, ContentFile.Parse($"{task.Note} {TypicalSize}"), task.Batch.AssetKinds, task.Names))];

    /// <summary>Writes the list of all assets and their source files. The tools for content authors read it.</summary>
    /// <param name="last">Entries of the last list. They are kept for assets that were not baked now.</param>
    void WriteSourceList(IEnumerable<BakedAsset> baked, IEnumerable<SourcedAsset>? last = null)
    {
        var assets = baked.Select(static made => new SourcedAsset(made.Entry.Kind, made.Entry.Key, made.Source.Path)).Concat(last ?? []).DistinctBy(static asset => (asset.Kind, asset.Key));
        BuildCache.WriteAtomically(sourceListPath, Encoding.UTF8.GetBytes(string.Join('\n', assets.Select(static asset => asset.ToString()).Order(StringComparer.Ordinal))));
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

    /// <summary>Stores a drawing that was generated by code, so that the next bake can load it. Generating all such drawings takes 10 seconds.</summary>
    SourceFile StoreDrawing(SourceFile file)
    {
        var key = BuildCache.HashOf(["drawing", Identify(file)]);
        store.MarkUsed(key);
        return new SourceFile(file.Path, file.Hash, () => store.GetOrMake(key, () => file.Bytes));
    }

    /// <summary>
    /// Returns a hash of the code that bakes a kind of source, and of the settings of this kind. If the hash changes, all sources of the kind are baked again.
    /// </summary>
    string CodeOf(SourceKind kind) => BuildCache.HashOf(
    [
        code.Of(typeof(BakeJob)), code.Of(kind.GetType()),
        .. kind.GetType().GetFields(BindingFlags.Instance | BindingFlags.NonPublic).Select(field => $"{field.GetValue(kind)}"),
    ]);

    bool IsDone(string all)
        => File.Exists(stampPath) && File.ReadAllText(stampPath) == all && File.Exists(sourceListPath) && store.ReadPublished() is { } last && store.HasAll(last.Entries);

    /// <summary>
    /// Returns the tasks for all sources of a kind. If none of the sources has changed, returns no tasks and uses the results of the last bake.
    /// </summary>
    IEnumerable<BakeTask> Plan(Batch batch, CatalogWriter catalogs)
    {
        if (store.Find(batch.Note) is not { } cached)
        {
            BakeJob[] jobs;
            try
            {
                jobs = batch.Sources.Length == 0 ? [] : [.. batch.Kind.Plan(batch.Sources)];
            }
            catch (Exception exception)
            {
                // An error in one source prevents the division into jobs. Return a single job that reports the error.
                jobs = [new BakeJob([.. batch.Sources.OrderByDescending(file => file.Path.EndsWith(batch.Kind.Ending)).ThenBy(catalogs.OrderOf)], () => Rethrow(exception))];
            }
            return jobs.Select(job => new BakeTask(batch, job, BuildCache.HashOf([batch.Code, .. job.Sources.Select(Identify)])));
        }
        batch.IsKnown = true;
        var sources = batch.Sources.ToDictionary(static file => file.Path);
        foreach (var entry in cached) batch.Baked.Add(new BakedAsset(sources[entry.Labels[0]], entry.Labels[1], entry));
        return [];
    }

    /// <summary>Uses the stored results of an earlier bake. Returns false if there are none.</summary>
    bool UseCachedResults(BakeTask task)
    {
        if (store.Find(task.Note) is not { } cached) return false;
        AddResults(task, cached);
        return true;
    }

    /// <summary>Bakes the sources of a task. Returns false if a source has an error.</summary>
    bool Bake(BakeTask task)
    {
        var baked = CatchErrors(task.Job.Sources, () =>
        {
            foreach (var source in task.Job.Sources) source.CheckEncoding();
            EndlessSources.Check(task.Job.Sources);
            return store.Store(task.Note, task.Job.Run(store));
        });
        if (baked is null) return false;
        AddResults(task, baked);
        return unbaked.TryRemove(task.Note, out _);
    }

    static void AddResults(BakeTask task, IEnumerable<CatalogEntry> baked)
    {
        foreach (var entry in baked) task.Batch.Baked.Add(new BakedAsset(task.Source, task.Note, entry));
    }

    void StoreResults(Batch batch)
    {
        if (!batch.IsKnown) store.Store(batch.Note, batch.Baked.Select(static made => made.Entry with { Labels = [made.Source.Path, made.Note] }));
        foreach (var made in batch.Baked) store.MarkUsed(made.Note);
    }

    /// <summary>Runs <paramref name="work"/>, which reads sources. If it throws an exception, adds the message to the errors and returns null.</summary>
    T? CatchErrors<T>(SourceFile[] sources, Func<T> work) where T : class
    {
        try
        {
            return work();
        }
        catch (Exception exception) when (DescribeStorageError(exception) is null)
        {
            foreach (var cause in exception is AggregateException many ? many.Flatten().InnerExceptions : [exception])
                AddError(cause switch
                {
                    SourceError or ContentException => cause.Message,
                    JsonReaderException json => new SourceError(sources[0], json.LineNumber, json.Message).Message,
                    _ => new SourceError(sources[0], 0, cause.ToString()).Message,
                });
            return null;
        }
    }

    void AddError(string error)
    {
        errors.Add(error);
        ErrorFound?.Invoke(error);
    }

    /// <summary>Returns a message if the disk is full or write-protected. All other jobs would fail, too. Null for errors in the sources.</summary>
    string? DescribeStorageError(Exception exception) => exception switch
    {
        AggregateException many => many.InnerExceptions.Select(DescribeStorageError).FirstOrDefault(static error => error is not null),
        _ => SBErrorCodeExtensions.FromStorage(exception) switch
        {
            SBErrorCode.Storage_Full => $"The disk with {store.CacheFolder} is full. Free some space, then try again.",
            SBErrorCode.Storage_Closed => $"Baking has stopped, because a file cannot be opened. {exception.Message}",
            _ => null,
        },
    };

    static IEnumerable<Baked> Rethrow(Exception exception)
    {
        ExceptionDispatchInfo.Throw(exception);
        return [];
    }

    static string Identify(SourceFile file) => file.Path + file.Hash;

    /// <summary>All sources of one kind, and the assets that were baked from them.</summary>
    sealed class Batch(SourceKind kind, string code, SourceFile[] sources)
    {
        public SourceKind Kind => kind;

        public string Code => code;

        public SourceFile[] Sources => sources;

        public string Note { get; } = BuildCache.HashOf(["all", code, .. sources.Select(Identify)]);

        /// <summary>True if no source of this kind has changed since the last bake.</summary>
        public bool IsKnown { get; set; }

        public ConcurrentBag<BakedAsset> Baked { get; } = [];

        /// <summary>
        /// Kinds of the assets that were baked so far. An empty list means that any kind is possible. Checks bake no assets, so their list contains a kind that no
        /// asset has.
        /// </summary>
        public IEnumerable<string> AssetKinds => kind is ContentChecks ? ["check"] : Baked.Where(static made => !Baker.Baked.IsNeed(made.Entry)).Select(static made => made.Entry.Kind).Distinct();
    }

    /// <summary>A job, with the name of the cache entry in which its results are stored.</summary>
    sealed record BakeTask(Batch Batch, BakeJob Job, string Note)
    {
        public SourceFile Source => Job.Sources[0];

        /// <summary>
        /// Sources from which this task makes assets. It only reads the others, such as the clips of an animator. If an error has prevented the division into jobs,
        /// the task has all sources of its kind.
        /// </summary>
        public IEnumerable<SourceFile> BakedSources => Job.Sources.Length == Batch.Sources.Length ? Job.Sources : [Source];

        /// <summary>
        /// Names after which the baked assets are named. Only those sources count that have the same file extension as the first one. For example, the asset of
        /// a poster has the name of the poster file, not the names of the drawings on it.
        /// </summary>
        public IEnumerable<string> Names => Job.Sources.Where(file => Path.GetExtension(file.Path) == Path.GetExtension(Source.Path)).Select(static file => file.Name).Distinct();
    }

    /// <summary>A baked asset, the first source of its job, and the name of the cache entry for the results of the job.</summary>
    sealed record BakedAsset(SourceFile Source, string Note, CatalogEntry Entry);
}
