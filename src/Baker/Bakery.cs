using System.Collections.Concurrent;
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
sealed class Bakery(string root, SourceKind[] kinds)
{
    /// <summary>How many large jobs are done at once.</summary>
    const int MostLarge = 3;

    const long MostGarbage = 200 << 20;

    readonly Storehouse store = new(root);
    readonly string things = Path.Combine(root, SourcedThing.ListPath);
    readonly ConcurrentBag<string> errors = [];
    readonly Dictionary<string, string[]> codes = [];
    long held;

    /// <summary>Told when there is something to do.</summary>
    public event Action? Started;

    /// <summary>Returns what is wrong with the sources. Only when nothing is does the new content take the place of the old.</summary>
    public IReadOnlyCollection<string> Bake()
    {
        using var turn = WaitForTurn();
        var files = ReadSources();
        var codeOfKinds = kinds.Select(kind => HashOf(kind.Code.SelectMany(ReadCode))).ToArray();
        var all = HashOf([.. codeOfKinds, .. files.Select(Identify)]);
        var stamp = Path.Combine(store.Notes, "stamp");
        if (File.Exists(stamp) && File.ReadAllText(stamp) == all && File.Exists(things) && store.ReadPublished() is { } last && store.HasAll(last.Entries)) return [];

        Started?.Invoke();
        var baked = new ConcurrentBag<Made>();
        var jobs = new List<(int Kind, BakeJob Job)>();
        var notes = new string?[kinds.Length];
        for (var i = 0; i < kinds.Length; i++)
        {
            SourceFile[] own = [.. files.Where(file => kinds[i].Takes(file) && !file.Path.EndsWith(CatalogWriter.KeysName))];
            var note = HashOf(["all", codeOfKinds[i], .. own.Select(Identify)]);
            if (store.Recall(note) is { } known)
            {
                var kind = i;
                var sources = own.ToDictionary(static file => file.Path);
                foreach (var entry in known) baked.Add(new Made(kind, sources[entry.Labels[0]], entry.Labels[1], entry));
            }
            else
            {
                notes[i] = note;
                if (own.Length > 0) jobs.AddRange(Guard(own[0], () => kinds[i].Plan(own).Select(job => (i, job)).ToArray()) ?? []);
            }
        }
        using var room = new SemaphoreSlim(MostLarge);
        // A job that waits for its own helpers would else have ever more others begin beside it, each with its pictures.
        var together = new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount };
        Parallel.ForEach(Partitioner.Create(InTurn(jobs, room), EnumerablePartitionerOptions.NoBuffering), together, item =>
        {
            foreach (var made in Guard(item.Job.Sources[0], () => Do(item.Job, item.Kind, codeOfKinds[item.Kind])) ?? []) baked.Add(made);
            if (item.Job.IsLarge) room.Release();
            TidyUp();
        });

        var catalog = new Catalog(new CatalogWriter(files, errors.Add).Write(baked.Where(static made => !Baked.IsNeed(made.Entry)).Select(static made => (made.Source, made.Entry))));
        // What is broken is missing, too; that need not be told.
        if (errors.IsEmpty)
            foreach (var made in baked)
                if (Baked.IsNeed(made.Entry) && Baked.FindMissing(made.Entry, catalog) is { } problem) errors.Add(problem);
        if (errors.IsEmpty)
        {
            for (var i = 0; i < kinds.Length; i++)
                if (notes[i] is { } note) store.Keep(note, baked.Where(made => made.Kind == i).Select(static made => made.Entry with { Labels = [made.Source.Path, made.Note] }));
            foreach (var made in baked) store.Need(made.Note);
            Storehouse.WriteWhole(things, Encoding.UTF8.GetBytes(string.Join('\n', baked.Where(static made => !Baked.IsNeed(made.Entry))
                .Select(static made => new SourcedThing(made.Entry.Kind, made.Entry.Key, made.Source.Path).ToString()).Order(StringComparer.Ordinal))));
            store.Publish(catalog);
            File.WriteAllText(stamp, all);
        }
        return [.. errors.Distinct().Order(StringComparer.Ordinal)];
    }

    /// <summary>The large jobs come first, but only a few at once: the others go beside them.</summary>
    static IEnumerable<(int Kind, BakeJob Job)> InTurn(List<(int Kind, BakeJob Job)> jobs, SemaphoreSlim room)
    {
        var (large, small) = (new Queue<(int, BakeJob)>(jobs.Where(static item => item.Job.IsLarge)), new Queue<(int, BakeJob)>(jobs.Where(static item => !item.Job.IsLarge)));
        while (large.Count + small.Count > 0)
            yield return large.Count > 0 && room.Wait(small.Count > 0 ? 0 : Timeout.Infinite) ? large.Dequeue() : small.Dequeue();
    }

    /// <summary>Left alone, the collector waits until gigabytes have gathered.</summary>
    void TidyUp()
    {
        if (GC.GetTotalMemory(forceFullCollection: false) < Volatile.Read(ref held) + MostGarbage) return;
        GC.Collect();
        Volatile.Write(ref held, GC.GetTotalMemory(forceFullCollection: false));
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
        return [.. written.Select(file => FoeDrawing.Light(file, () => HashOf(FoeDrawing.Code.SelectMany(ReadCode)))), .. PortraitSources.Draw(written, () => HashOf(ReadCode(PortraitSources.Code)))];
    }

    string[] ReadCode(string place)
    {
        if (codes.TryGetValue(place, out var known)) return known;
        if (place == SourceKind.Types) return codes[place] = [HashTypes()];
        var path = Path.Combine(root, place);
        string[] files = File.Exists(path) ? [path] : Directory.GetFiles(path, "*", SearchOption.AllDirectories);
        return codes[place] = [.. files.Order(StringComparer.Ordinal).Select(static file => ContentFile.Of(File.ReadAllBytes(file)).Name)];
    }

    /// <summary>Looking at all types takes half of a short run, and only another build can have other ones.</summary>
    string HashTypes()
    {
        var note = Path.Combine(store.Notes, "types");
        var build = HashOf(new DirectoryInfo(AppContext.BaseDirectory).GetFiles("*.dll").Select(static file => $"{file.Name} {file.Length} {file.LastWriteTimeUtc.Ticks}").Order(StringComparer.Ordinal));
        if (File.Exists(note) && File.ReadAllText(note).Split(' ') is [var of, var known] && of == build) return known;
        var types = HashOf(AuthoredScreens.DescribeTypes());
        Storehouse.WriteWhole(note, Encoding.ASCII.GetBytes($"{build} {types}"));
        return types;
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

    Made[] Do(BakeJob job, int kind, string code)
    {
        var note = HashOf([code, .. job.Sources.Select(Identify)]);
        return [.. (store.Recall(note) ?? store.Keep(note, Bake(job))).Select(entry => new Made(kind, job.Sources[0], note, entry))];
    }

    IEnumerable<CatalogEntry> Bake(BakeJob job)
    {
        var files = new Dictionary<byte[], ContentFile>();
        foreach (var thing in job.Bake())
        {
            if (!files.TryGetValue(thing.Bytes, out var file)) files[thing.Bytes] = file = store.Write(thing.Bytes);
            yield return new CatalogEntry(thing.Kind, thing.Key, file, [], thing.Details);
        }
    }

    static string Identify(SourceFile file) => file.Path + file.Hash;

    static string HashOf(IEnumerable<string> parts) => ContentFile.Of(Encoding.UTF8.GetBytes(string.Join('\n', parts))).Name;

    /// <summary>One thing that was baked: for which kind of sources, the first of them, and the note that remembers it.</summary>
    sealed record Made(int Kind, SourceFile Source, string Note, CatalogEntry Entry);
}
