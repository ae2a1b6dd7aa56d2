namespace Kelto;

/// <summary>
/// Pools of reusable objects. The user of an object returns it by setting <see cref="SceneObject.ActiveSelf"/> to false. The objects are destroyed with their
/// scene.
/// </summary>
public static class ObjectPooling
{
    const string ParentName = "ObjectPooling";

    static readonly Dictionary<string, SceneObject> objectRegistry = [];
    static readonly Dictionary<SceneObject, List<SceneObject>> pools = [];

    static ObjectPooling() => Loop.Restarted += Release;

    /// <summary>Creates copies of a template until its pool has this size.</summary>
    public static void RegisterObject(SceneObject? i_template, int poolSize)
    {
        if (!i_template.Exists()) return;
        var pool = GetPool(i_template);
        while (pool.Count < poolSize) AddCopy(i_template, pool).ActiveSelf = false;
    }

    /// <summary>Loads a template and creates its pool. <see cref="GetObject"/> then returns objects of the pool.</summary>
    public static async Task RegisterObject(string path, int poolSize)
    {
        if (!objectRegistry.ContainsKey(path))
        {
            var scene = Scenes.Active;
            // If the player has left the scene during the load, nobody needs the pool any more.
            if (await AddressableTools.LoadAssetAsync<SceneObject>(path) is not { } template || scene != Scenes.Active) return;
            objectRegistry[path] = template;
        }
        RegisterObject(objectRegistry[path], poolSize);
    }

    /// <summary>Returns an unused object of the pool and activates it. If all are in use, a new one is created. Returns null for a null template.</summary>
    public static SceneObject? GetObject(SceneObject? i_template)
    {
        if (!i_template.Exists()) return null;
        var pool = GetPool(i_template);
        var copy = pool.Find(static copy => !copy.ActiveSelf) ?? AddCopy(i_template, pool);
        // Move the copy back to the pool: its last user may have made it a child of an object that will be destroyed.
        copy.Transform.SetParent(GetPoolParent(), keepWorld: false);
        copy.ActiveSelf = true;
        return copy;
    }

    public static SceneObject? GetObject(string path) => GetObject(objectRegistry.GetValueOrDefault(path));

    public static void RegisterParticle(SceneObject? effect, int poolSize) => RegisterObject(effect, poolSize);

    public static Task RegisterParticle(string path, int poolSize) => RegisterObject(path, poolSize);

    /// <summary>Returns an object from the pool and plays its particles.</summary>
    public static SceneObject? CreateParticle(SceneObject? effect)
    {
        var copy = GetObject(effect);
        copy?.GetBelow<ParticleSystem>()?.Play();
        return copy;
    }

    public static SceneObject? CreateParticle(string path) => CreateParticle(objectRegistry.GetValueOrDefault(path));

    public static Transform GetPoolParent() => (Scenes.FindObject(ParentName) ?? new SceneObject(ParentName)).Transform;

    /// <summary>Removes all pools. Their objects are destroyed with the scene. Only objects that were created without a scene are destroyed here.</summary>
    public static void Release()
    {
        foreach (var oldPool in Scenes.Persistent.Roots.Where(static root => root.Name == ParentName).ToList()) oldPool.Destroy();
        pools.Clear();
        objectRegistry.Clear();
    }

    static List<SceneObject> GetPool(SceneObject template)
    {
        if (!pools.TryGetValue(template, out var pool)) pools[template] = pool = [];
        pool.RemoveAll(static copy => !copy.Exists());
        return pool;
    }

    static SceneObject AddCopy(SceneObject template, List<SceneObject> pool)
    {
        var copy = template.Copy(GetPoolParent().Object);
        pool.Add(copy);
        return copy;
    }
}
