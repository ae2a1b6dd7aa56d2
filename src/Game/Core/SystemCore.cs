namespace Kelto;

/// <summary>The services and panels of a scene, one of each type.</summary>
public sealed class SystemCore
{
    // The services and the panels of the scene, each in the order of their registration. They are released in the same order.
    OrderedDictionary<Type, IGameSystem> systemDic = [];
    OrderedDictionary<Type, IUserInterface> uiDic = [];
    readonly List<IUpdatable> updatableList = [];

    /// <summary>
    /// Creates, initializes and registers an entry. The result is null if this type is already registered, or if the scene has ended during the initialization.
    /// </summary>
    public Task<T?> AddSystem<T>() where T : class, IGameSystem, new()
        => systemDic.ContainsKey(typeof(T)) ? Task.FromResult<T?>(null) : AddSystem(new T());

    /// <summary>
    /// Initializes and registers a service that the caller has created. The result is null if a service of this type is already registered, or if the scene has
    /// ended during the initialization.
    /// </summary>
    public async Task<T?> AddSystem<T>(T system) where T : class, IGameSystem
    {
        if (systemDic.ContainsKey(typeof(T))) return null;
        var services = systemDic;
        await system.Initialize();
        if (services != systemDic || !services.TryAdd(typeof(T), system))
        {
            system.Release();
            return null;
        }
        if (system is IUpdatable updatable) updatableList.Add(updatable);
        return system;
    }

    /// <summary>
    /// Creates, initializes and registers a panel. The result is null if a panel of this type is already registered, or if the scene has ended during the
    /// initialization.
    /// </summary>
    public async Task<T?> AddUI<T>(SceneObject canvas) where T : IUserInterface, new()
    {
        if (uiDic.ContainsKey(typeof(T))) return default;
        var (ui, panels) = (new T(), uiDic);
        await ui.Initialize(canvas);
        if (panels == uiDic && panels.TryAdd(typeof(T), ui)) return ui;
        ui.Release();
        return default;
    }

    public T? GetSystem<T>() where T : class, IGameSystem => systemDic.GetValueOrDefault(typeof(T)) as T;

    public T? GetUI<T>() where T : IUserInterface => uiDic.GetValueOrDefault(typeof(T)) as T;

    public void RemoveSystem<T>() where T : class, IGameSystem
    {
        if (GetSystem<T>() is not { } system) return;
        system.Release();
        if (system is IUpdatable updatable) updatableList.Remove(updatable);
        systemDic.Remove(typeof(T));
    }

    public void RemoveUI<T>() where T : IUserInterface
    {
        if (GetUI<T>() is not { } ui) return;
        ui.Release();
        uiDic.Remove(typeof(T));
    }

    public void RemoveAllSystem()
    {
        foreach (var system in systemDic.Values.ToArray()) RunSafely(system.Release);
        systemDic = [];
        updatableList.Clear();
    }

    public void RemoveAllUI()
    {
        foreach (var ui in uiDic.Values.ToArray()) RunSafely(ui.Release);
        uiDic = [];
    }

    public void SystemUpdate()
    {
        // Copy the list: a service may remove itself or other services during the update.
        foreach (var updatable in updatableList.ToArray()) RunSafely(updatable.Update);
    }

    /// <summary>Runs an action for one of several objects. An error is only logged, so that the caller can continue with the other objects.</summary>
    public static void RunSafely(Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }
}
