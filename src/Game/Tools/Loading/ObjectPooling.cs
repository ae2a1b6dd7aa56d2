namespace Kelto;

/// <summary>
/// Copies of templates that are used again and again. Whoever has one gives it back by switching it off.
/// The copies belong to the scene, and the pools end with it.
/// </summary>
public static class ObjectPooling
{
    const string ParentName = "ObjectPooling";

    static readonly Dictionary<string, SceneObject> objectRegistry = [];
    static readonly Dictionary<SceneObject, List<SceneObject>> pools = [];

    static ObjectPooling() => Loop.Restarted += Release;

    /// <summary>Makes sure that a template has so many copies, in use or not.</summary>
    public static void RegisterObject(SceneObject? i_template, int poolSize)
    {
        if (i_template == null) return;
        var pool = PoolOf(i_template);
        while (pool.Count < poolSize) AddCopy(i_template, pool).ActiveSelf = false;
    }

    /// <summary>Loads the template under a key, by which it is then found.</summary>
    public static async Task RegisterObject(string path, int poolSize)
    {
        if (!objectRegistry.ContainsKey(path))
        {
            if (await AddressableTools.LoadAssetAsync<SceneObject>(path) is not { } template) return;
            objectRegistry[path] = template;
        }
        RegisterObject(objectRegistry[path], poolSize);
    }

    /// <summary>A copy that nobody uses, switched on.</summary>
    public static SceneObject? GetObject(SceneObject? i_template)
    {
        if (i_template == null) return null;
        var pool = PoolOf(i_template);
        var copy = pool.Find(static copy => !copy.ActiveSelf) ?? AddCopy(i_template, pool);
        // It may have followed somebody, and must not end with her.
        copy.Transform.SetParent(GetPoolParent(), keepWorld: false);
        copy.ActiveSelf = true;
        return copy;
    }

    public static SceneObject? GetObject(string path) => GetObject(objectRegistry.GetValueOrDefault(path));

    public static void RegisterParticle(SceneObject? effect, int poolSize) => RegisterObject(effect, poolSize);

    public static Task RegisterParticle(string path, int poolSize) => RegisterObject(path, poolSize);

    /// <summary>As <see cref="GetObject(SceneObject)"/>, and its particles play.</summary>
    public static SceneObject? CreateParticle(SceneObject? effect)
    {
        var copy = GetObject(effect);
        copy?.GetBelow<ParticleSystem>()?.Play();
        return copy;
    }

    public static SceneObject? CreateParticle(string path) => CreateParticle(objectRegistry.GetValueOrDefault(path));

    public static Transform GetPoolParent() => (Scenes.FindObject(ParentName) ?? new SceneObject(ParentName)).Transform;

    /// <summary>Forgets all pools. The copies go with their scene, or now, if they were made while there was none.</summary>
    public static void Release()
    {
        foreach (var left in Scenes.Persistent.Roots.Where(static root => root.Name == ParentName).ToList()) left.Destroy();
        pools.Clear();
        objectRegistry.Clear();
    }

    static List<SceneObject> PoolOf(SceneObject template)
    {
        if (!pools.TryGetValue(template, out var pool)) pools[template] = pool = [];
        pool.RemoveAll(static copy => copy == null);
        return pool;
    }

    static SceneObject AddCopy(SceneObject template, List<SceneObject> pool)
    {
        var copy = template.Copy(GetPoolParent().Object);
        pool.Add(copy);
        return copy;
    }
}
