namespace Kelto;

/// <summary>
/// Gives access to the services and panels of a battle or of the dormitory: <c>Core.GetSystem&lt;CharacterSystem&gt;()</c>. They are released with the scene.
/// After that, the result is null.
/// </summary>
public sealed class Core : MonoInstance<Core>
{
    readonly SystemCore systemCore = new();

    static SystemCore? Registry => GetInstance()?.systemCore;

    /// <summary>Creates, initializes and registers a service. The result is null if the scene already has a service of this type.</summary>
    public static Task<T?> AddSystem<T>() where T : class, IGameSystem, new() => Registry?.AddSystem<T>() ?? Task.FromResult<T?>(null);

    /// <summary>Initializes and registers a service that the caller has created. The result is null if the scene already has a service of this type.</summary>
    public static Task<T?> AddSystem<T>(T system) where T : class, IGameSystem => Registry?.AddSystem(system) ?? Task.FromResult<T?>(null);

    /// <summary>Creates, initializes and registers a panel. The result is null if the scene already has a panel of this type.</summary>
    public static Task<T?> AddUI<T>(SceneObject canvas) where T : IUserInterface, new() => Registry?.AddUI<T>(canvas) ?? Task.FromResult<T?>(null);

    public static T? GetSystem<T>() where T : class, IGameSystem => Registry?.GetSystem<T>();

    public static T? GetUI<T>() where T : IUserInterface => Registry?.GetUI<T>();

    public static void RemoveSystem<T>() where T : class, IGameSystem => Registry?.RemoveSystem<T>();

    public static void RemoveUI<T>() where T : IUserInterface => Registry?.RemoveUI<T>();

    public static void RemoveAllSystem() => Registry?.RemoveAllSystem();

    public static void RemoveAllUI() => Registry?.RemoveAllUI();

    protected override void OnUpdate() => systemCore.SystemUpdate();

    protected override void OnDestroyed()
    {
        systemCore.RemoveAllSystem();
        systemCore.RemoveAllUI();
        base.OnDestroyed();
    }
}
