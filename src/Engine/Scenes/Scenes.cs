namespace Engine;

/// <summary>Loads and unloads scenes, and finds objects in them.</summary>
public static class Scenes
{
    static readonly List<Scene> loaded = [];

    /// <summary>Contains the objects that stay when scenes are replaced. It is never unloaded.</summary>
    public static Scene Persistent { get; private set; } = new("Persistent");

    /// <summary>
    /// The scene to which new objects are added: the last one that was opened with <see cref="SceneMode.Replace"/>, or <see cref="Persistent"/> if there is
    /// none.
    /// </summary>
    public static Scene Active { get; private set; } = Persistent;

    public static IReadOnlyList<Scene> Loaded => loaded;

    public static event Action<Scene>? SceneLoaded;

    internal static event Action? SceneUnloaded;

    /// <summary>Returns whether content has a scene with this key.</summary>
    public static bool Exists(string key) => Assets.Has<Element>(key);

    /// <summary>Starts to load a scene. Call <see cref="SceneLoad.Activate"/> on the result to start its objects.</summary>
    public static SceneLoad Load(string key, SceneMode mode = SceneMode.Replace) => new(key, mode);

    /// <summary>Loads a scene and starts its objects.</summary>
    /// <returns>False if the scene could not be loaded. The log tells the reason.</returns>
    public static async Task<bool> Open(string key, SceneMode mode = SceneMode.Replace)
    {
        var load = Load(key, mode);
        await load.Done;
        if (load.Status != SceneStatus.Loaded) return false;
        load.Activate();
        return true;
    }

    /// <summary>Adds a finished scene to the loaded ones and starts its objects.</summary>
    public static void Add(Scene scene, IEnumerable<SceneObject> roots)
    {
        loaded.Add(scene);
        if (loaded.Count == 1) Active = scene;
        foreach (var root in roots)
            // When an earlier object started, its code may have moved this object to another scene. Leave it there.
            if (root.Scene is null) scene.Add(root);
        SceneLoaded?.Invoke(scene);
    }

    /// <summary>Destroys all objects of a scene immediately, the last one first.</summary>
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

    /// <summary>
    /// Returns the first active component of a type; null if there is none. If <paramref name="withInactive"/> is true, components on inactive objects count
    /// too.
    /// </summary>
    public static T? Find<T>(bool withInactive = false) where T : class
    {
        foreach (var root in AllRoots())
            if ((withInactive || root.ActiveSelf) && root.GetBelow<T>(withInactive) is { } found) return found;
        return null;
    }

    public static List<T> FindAll<T>(bool withInactive = false) where T : class
        => [.. AllRoots().Where(root => withInactive || root.ActiveSelf).SelectMany(root => root.GetAllBelow<T>(withInactive))];

    /// <summary>
    /// Returns an active object by its name, or by a path: "A/B" is the child "B" of an object "A" anywhere in the scenes. Null if there is none.
    /// </summary>
    public static SceneObject? FindObject(string path)
    {
        var slash = path.IndexOf('/');
        var first = slash < 0 ? path : path[..slash];
        foreach (var root in AllRoots())
            if (FindActive(root, first, slash < 0 ? null : path[(slash + 1)..]) is { } found) return found;
        return null;
    }

    /// <summary>Returns a suggestion for the path of an object that does not exist, based on similar names.</summary>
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
