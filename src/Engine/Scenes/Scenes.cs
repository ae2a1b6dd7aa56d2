namespace Engine;

/// <summary>The scenes that are loaded now, and the search through them.</summary>
public static class Scenes
{
    static readonly List<Scene> loaded = [];

    /// <summary>What outlives scene changes; always there.</summary>
    public static Scene Persistent { get; private set; } = new("Persistent");

    /// <summary>Where new objects go: the scene loaded last in place of others, or the persistent one while none is loaded.</summary>
    public static Scene Active { get; private set; } = Persistent;

    public static IReadOnlyList<Scene> Loaded => loaded;

    public static event Action<Scene>? SceneLoaded;

    internal static event Action? SceneUnloaded;

    /// <summary>Whether content has a scene of that key.</summary>
    public static bool Exists(string key) => Assets.Has<Element>(key);

    /// <summary>Starts to load a scene. It lives once its handle is told to <see cref="SceneLoad.Activate"/>.</summary>
    public static SceneLoad Load(string key, SceneMode mode = SceneMode.Replace) => new(key, mode);

    /// <summary>Loads a scene, which lives as soon as it is there.</summary>
    /// <returns>False where it cannot be loaded; the log says why.</returns>
    public static async Task<bool> Open(string key, SceneMode mode = SceneMode.Replace)
    {
        var load = Load(key, mode);
        await load.Done;
        if (load.Status != SceneStatus.Loaded) return false;
        load.Activate();
        return true;
    }

    /// <summary>Brings a built scene to life beside the loaded ones.</summary>
    public static void Add(Scene scene, IEnumerable<SceneObject> roots)
    {
        loaded.Add(scene);
        if (loaded.Count == 1) Active = scene;
        foreach (var root in roots)
            // An earlier one may have made it outlive the scene.
            if (root.Scene is null) scene.Add(root);
        SceneLoaded?.Invoke(scene);
    }

    /// <summary>Destroys all objects of a scene at once, last first.</summary>
    public static void Unload(Scene scene)
    {
        if (!loaded.Remove(scene)) return;
        if (Active == scene) Active = loaded.LastOrDefault() ?? Persistent;
        scene.Clear();
        SceneUnloaded?.Invoke();
    }

    public static void UnloadAll()
    {
        for (var i = loaded.Count - 1; i >= 0; i--) Unload(loaded[i]);
    }

    /// <summary>The first active component of a type; with <paramref name="withInactive"/> also on inactive objects.</summary>
    public static T? Find<T>(bool withInactive = false) where T : class
    {
        foreach (var root in AllRoots())
            if ((withInactive || root.ActiveSelf) && root.GetBelow<T>(withInactive) is { } found) return found;
        return null;
    }

    public static List<T> FindAll<T>(bool withInactive = false) where T : class
        => [.. AllRoots().Where(root => withInactive || root.ActiveSelf).SelectMany(root => root.GetAllBelow<T>(withInactive))];

    /// <summary>An active object by its name anywhere, or by a path "A/B" from wherever A stands.</summary>
    public static SceneObject? FindObject(string path)
    {
        var slash = path.IndexOf('/');
        var first = slash < 0 ? path : path[..slash];
        foreach (var root in AllRoots())
            if (FindActive(root, first, slash < 0 ? null : path[(slash + 1)..]) is { } found) return found;
        return null;
    }

    /// <summary>What may have been meant by the path of an object that is not there.</summary>
    internal static string Hint(string path)
    {
        var length = path.Split('/').Length;
        return Spelling.Hint(path, AllRoots().SelectMany(ActiveFrom).Select(found => PathOf(found, length)));
    }

    internal static void Reset()
    {
        UnloadAll();
        Persistent.Clear();
        Persistent = new Scene("Persistent");
        Active = Persistent;
        (SceneLoaded, SceneUnloaded) = (null, null);
    }

    static IEnumerable<SceneObject> AllRoots() => loaded.Append(Persistent).SelectMany(scene => scene.Roots);

    static IEnumerable<SceneObject> ActiveFrom(SceneObject top)
        => top.ActiveSelf ? top.Transform.Children.SelectMany(static child => ActiveFrom(child.Object)).Prepend(top) : [];

    static string PathOf(SceneObject found, int length)
        => length > 1 && found.Parent is { } parent ? $"{PathOf(parent, length - 1)}/{found.Name}" : found.Name;

    static SceneObject? FindActive(SceneObject from, string name, string? rest)
    {
        if (!from.ActiveSelf) return null;
        if (from.Name == name && (rest is null ? from : from.Child(rest)) is { ActiveInHierarchy: true } match) return match;
        foreach (var child in from.Transform.Children)
            if (FindActive(child.Object, name, rest) is { } found) return found;
        return null;
    }
}
