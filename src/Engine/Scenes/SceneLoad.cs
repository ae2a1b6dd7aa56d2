namespace Engine;

/// <summary>Loads a scene. Its objects start when <see cref="Activate"/> is called. <see cref="Unload"/> may be called at any time.</summary>
public sealed class SceneLoad
{
    readonly SceneMode mode;
    readonly Dictionary<(Type, string), Task<object?>> assets = [];
    TreeBuilder? builder;
    List<(SceneObject Object, (Type, string) Asset)> uses = [];

    internal SceneLoad(string key, SceneMode mode)
    {
        this.mode = mode;
        Scene = new Scene(key);
        Scene.Unloaded += End;
        Done = Run(key);
    }

    public Scene Scene { get; }

    public SceneStatus Status { get; private set; }

    /// <summary>The reason if the scene could not be loaded; otherwise null.</summary>
    public Exception? Error { get; private set; }

    /// <summary>Fraction (0 to 1) of the scene's assets that are loaded.</summary>
    public float Progress => Status == SceneStatus.Loading ? assets.Values.Count(static asset => asset.IsCompleted) / (assets.Count + 1f) : 1;

    /// <summary>Ends when the scene is loaded or loading has failed. Check <see cref="Status"/>: the task itself never fails.</summary>
    public Task Done { get; }

    public void Activate()
    {
        if (Status != SceneStatus.Loaded) throw new InvalidOperationException($"The scene {Scene.Name} cannot be activated, because its status is {Status}.");
        if (mode == SceneMode.Replace) Scenes.UnloadAll();
        Status = SceneStatus.Active;
        Scenes.Add(Scene, builder!.Roots);
    }

    public void Unload()
    {
        if (Status == SceneStatus.Active) Scenes.Unload(Scene);
        else End();
    }

    async Task Run(string key)
    {
        try
        {
            var file = await Assets.Load<Element>(key) ?? throw new ContentException($"There is no scene \"{key}\".");
            builder = new TreeBuilder(file.Children);
            Assets.Release(file);
            builder.Finish(await builder.LoadAssets(Acquire));
            if (Status == SceneStatus.Loading) Status = SceneStatus.Loaded;
        }
        catch (Exception exception)
        {
            (Status, Error) = (SceneStatus.Failed, exception);
            Log.Error(exception);
        }
        if (Status != SceneStatus.Loaded) Free();
    }

    Task<object?> Acquire(Type type, string key) => assets[(type, key)] = Assets.Acquire(type, key);

    void End()
    {
        var previousStatus = Status;
        if (previousStatus != SceneStatus.Failed) Status = SceneStatus.Unloaded;
        if (previousStatus == SceneStatus.Loaded) Free();
        if (previousStatus != SceneStatus.Active) return;
        (uses, builder) = ([.. builder!.AssetUses], null);
        Scenes.SceneUnloaded += ReleaseUnused;
        ReleaseUnused();
    }

    /// <summary>Releases the assets of the scene that no object uses any more. Objects that were moved to another scene may still use some of them.</summary>
    void ReleaseUnused()
    {
        uses.RemoveAll(static use => !use.Object.Exists());
        var used = uses.Select(static use => use.Asset).ToHashSet();
        ReleaseAssets(asset => !used.Contains(asset));
        if (assets.Count == 0) Scenes.SceneUnloaded -= ReleaseUnused;
    }

    void Free()
    {
        foreach (var root in builder?.Roots ?? []) root.DestroyNow();
        ReleaseAssets(static _ => true);
    }

    void ReleaseAssets(Func<(Type, string), bool> isReleased)
    {
        foreach (var (name, asset) in assets.Where(asset => isReleased(asset.Key)).ToList())
        {
            assets.Remove(name);
            if (asset.IsCompletedSuccessfully) Assets.Release(asset.Result);
        }
    }
}
