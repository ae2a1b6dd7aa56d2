using System.Net;

namespace Engine;

/// <summary>
/// Finds the files of the assets. Some are installed with the program. Others are downloaded from a server, in advance or when they are first needed, and kept
/// in a cache folder.
/// </summary>
public static class Content
{
    static string shippedFolder = "";
    static ContentCache? cache;
    static ContentFile current;
    static ContentFile newest;
    static Task<IReadOnlyList<string>>? baking;

    public static Catalog Catalog { get; internal set; } = Catalog.Empty;

    /// <summary>True if the game has found a damaged file among those that were installed with it.</summary>
    public static bool IsDamaged { get; private set; }

    /// <summary>
    /// Converts (bakes) all source files that are not baked yet, and returns the errors in them. Null unless the game runs from its source code. Called on the
    /// main thread.
    /// </summary>
    public static Func<Task<IReadOnlyList<string>>>? Baker { get; set; }

    /// <summary>
    /// Raised when assets have changed or disappeared while the game runs. Those that are on the screen stay as they are until they are loaded again.
    /// </summary>
    public static event Action? Changed;

    /// <summary>Returns the folder with the installed content: next to the program, or the output folder of the baker in a development environment.</summary>
    public static string FindShippedFolder()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            foreach (var subfolder in (string[])["content", "artifacts/content"])
                if (File.Exists(Path.Combine(folder.FullName, subfolder, ContentFile.LatestName))) return Path.Combine(folder.FullName, subfolder);
        throw new ContentException("The content folder is missing. In a development environment, run tools/bake.");
    }

    /// <summary>Opens the baked content in a folder, so that its assets can be loaded.</summary>
    public static void Open(string folder)
    {
        shippedFolder = folder;
        ContentText.Load = LoadText;
        current = newest = ContentFile.Parse(File.ReadAllText(Path.Combine(folder, ContentFile.LatestName)));
        var catalog = File.ReadAllBytes(PathOf(current));
        if (ContentFile.Of(catalog) != current)
            throw new ContentException($"遊戲檔案損壞了。重新安裝遊戲就會好，進度不會不見。\nA file of the game is damaged. Install the game again, or run tools/bake.\n\n{PathOf(current)}");
        Catalog = Catalog.Read(catalog);
    }

    /// <summary>Opens the folder again, so that changes since it was opened take effect.</summary>
    internal static void Reopen()
    {
        var (previous, previousCatalog) = (current, Catalog);
        Open(shippedFolder);
        if (current == previous) return;
        Assets.ForgetOutdated();
        // Do not raise the event for new assets during the first bake: they appear all the time, and no screen needs to be loaded again for them.
        if (previousCatalog.IsComplete || previousCatalog.Entries.Any(static entry => entry.Kind != Catalog.Unbaked && Catalog.Find(entry.Kind, entry.Key)?.File != entry.File)) Changed?.Invoke();
    }

    /// <summary>Waits until the baker has baked all assets with one of the labels, or everything if there are no labels.</summary>
    /// <param name="report">Receives the progress several times a second, from 0 to 1.</param>
    /// <exception cref="ContentException">The sources have errors, or there is no baker.</exception>
    public static async Task WhenBaked(IReadOnlyCollection<string> labels, Action<float>? report = null)
    {
        var total = CountUnbaked(labels);
        while (CountUnbaked(labels) is > 0 and var left)
        {
            report?.Invoke(1 - (float)left / total);
            var running = await MainThread.Run(static () => baking ??= Baker?.Invoke()) ?? throw new ContentException("Some content is not baked yet. Run tools/bake.");
            await Task.WhenAny(running, Task.Delay(300));
            if (!running.IsCompleted) continue;
            // Forget this bake, so that the next call starts a new one.
            if (baking == running) baking = null;
            // If the caller waits only for certain labels, ignore errors in other sources.
            if (await running is { Count: > 0 } errors && (labels.Count == 0 || CountUnbaked(labels) > 0)) throw new ContentException(string.Join('\n', errors));
        }
    }

    /// <summary>Connects to a server that may have more or newer content.</summary>
    /// <param name="cacheFolder">Folder for downloaded files.</param>
    public static void Connect(Uri server, string cacheFolder) => cache = new ContentCache(cacheFolder, server);

    /// <summary>Asks the server for its newest content. Returns true if it differs from the current content.</summary>
    public static async Task<bool> FindUpdate()
    {
        if (cache is not null) newest = await cache.FetchLatest();
        return newest != current;
    }

    /// <summary>Switches to the content that <see cref="FindUpdate"/> has found, and deletes downloaded files that are no longer needed.</summary>
    public static async Task Update()
    {
        if (newest == current) return;
        var found = newest;
        var catalog = Catalog.Read(await Task.Run(() => Read(found)));
        // <see cref="FindUpdate"/> has found even newer content while this catalog was read, so ignore this catalog.
        if (newest != found) return;
        Catalog = catalog;
        current = found;
        RemoveUnused();
    }

    /// <summary>Returns the total size, in bytes, of all files with one of these labels that must still be downloaded. Unknown labels are ignored.</summary>
    public static long BytesToDownload(params IEnumerable<string> labels) => FindMissing(labels).Sum(file => file.Size);

    public static int FilesToDownload(params IEnumerable<string> labels) => FindMissing(labels).Length;

    public static Download Download(params IEnumerable<string> labels) => new(FindMissing(labels), Fetch);

    /// <summary>Deletes the downloaded files with a label. A label marks files that are downloaded together.</summary>
    public static void Clear(string label) => cache?.Remove(Catalog.FilesOf([label]));

    /// <summary>Deletes downloaded files that are not in the catalog.</summary>
    public static void RemoveUnused() => cache?.KeepOnly(Catalog.Entries.Select(entry => entry.File).Append(current));

    internal static async Task<byte[]> Read(ContentFile file)
    {
        await WhenFocused();
        if (ReadShipped(file) is { } bytes) return bytes;
        if (cache is null) throw new ContentException($"The content file {file.Name} is missing or damaged.");
        return await cache.Read(file);
    }

    /// <summary>Waits until the window is active. No file access or download starts while the player uses another program.</summary>
    internal static async Task WhenFocused()
    {
        while (!Focus.IsActive) await Task.Delay(100);
    }

    internal static void Reset()
    {
        Catalog = Catalog.Empty;
        shippedFolder = "";
        IsDamaged = false;
        cache = null;
        current = newest = default;
        (Changed, Baker, baking) = (null, null, null);
    }

    /// <summary>Loads a text and releases the asset at once, because the caller keeps the string.</summary>
    static async Task<string?> LoadText(string key)
    {
        var text = await Assets.Load<string>(key);
        if (text is not null) Assets.Release(text);
        return text;
    }

    static async Task Fetch(ContentFile file)
    {
        try
        {
            await cache!.Fetch(file);
        }
        catch (ContentException exception) when (exception.InnerException is HttpRequestException { StatusCode: HttpStatusCode.NotFound }
            && Catalog.Entries.Any(entry => entry.File == file && entry.Kind == Assets.KindName(typeof(AudioClip))))
        {
            // The game can be played without this sound, so continue with the other downloads. When the game loads the sound, its name is written to the log.
        }
    }

    static int CountUnbaked(IReadOnlyCollection<string> labels)
        => Catalog.IsComplete ? 0 : Catalog.Entries.Count(entry => entry.Kind == Catalog.Unbaked && (labels.Count == 0 || entry.Labels.Any(labels.Contains)));

    static ContentFile[] FindMissing(IEnumerable<string> labels)
        => cache is null ? [] : [.. Catalog.FilesOf(labels).Where(file => !IsShipped(file) && !cache.Has(file))];

    static string PathOf(ContentFile file) => Path.Combine(shippedFolder, file.Name);

    /// <summary>Returns the content of an installed file; null if it is missing or damaged.</summary>
    static byte[]? ReadShipped(ContentFile file)
    {
        if (!IsShipped(file)) return null;
        var bytes = File.ReadAllBytes(PathOf(file));
        if (ContentFile.Of(bytes) == file) return bytes;
        IsDamaged = true;
        Log.Warning($"The content file {PathOf(file)} is damaged. It will be downloaded.");
        return null;
    }

    /// <summary>Returns whether a file is installed with the program. It may be damaged.</summary>
    internal static bool IsShipped(ContentFile file) => File.Exists(PathOf(file));
}
