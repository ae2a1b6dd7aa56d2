namespace Kelto;

/// <summary>The services and panels of a scene by their types, of each type one.</summary>
public sealed class SystemCore
{
    // In the order of registration, which is the order of release.
    readonly OrderedDictionary<Type, IGameSystem> systemDic = [];
    readonly OrderedDictionary<Type, IUserInterface> uiDic = [];
    readonly List<IUpdatable> updatableList = [];

    /// <summary>Null where there is one already.</summary>
    public Task<T?> AddSystem<T>() where T : class, IGameSystem, new()
        => systemDic.ContainsKey(typeof(T)) ? Task.FromResult<T?>(null) : AddSystem(new T());

    /// <inheritdoc cref="AddSystem{T}()"/>
    public async Task<T?> AddSystem<T>(T system) where T : class, IGameSystem
    {
        if (systemDic.ContainsKey(typeof(T))) return null;
        await system.Initialize();
        systemDic.Add(typeof(T), system);
        if (system is IUpdatable updatable) updatableList.Add(updatable);
        return system;
    }

    /// <summary>Null where there is one already.</summary>
    public async Task<T?> AddUI<T>(SceneObject canvas) where T : IUserInterface, new()
    {
        if (uiDic.ContainsKey(typeof(T))) return null;
        var ui = new T();
        await ui.Initialize(canvas);
        uiDic.Add(typeof(T), ui);
        return ui;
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
        foreach (var system in systemDic.Values) system.Release();
        systemDic.Clear();
        updatableList.Clear();
    }

    public void RemoveAllUI()
    {
        foreach (var ui in uiDic.Values) ui.Release();
        uiDic.Clear();
    }

    public void SystemUpdate()
    {
        // A service may end others, or itself.
        foreach (var updatable in updatableList.ToArray()) updatable.Update();
    }
}
