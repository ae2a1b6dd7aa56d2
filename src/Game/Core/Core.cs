namespace Kelto;

/// <summary>
/// Where the services and panels of a battle or of the dormitory find each other: <c>Core.GetSystem&lt;CharacterSystem&gt;()</c>.
/// All of them end with the scene, after which nothing is found.
/// </summary>
public sealed class Core : MonoInstance<Core>
{
    readonly SystemCore systemCore = new();

    static SystemCore? Registry => GetInstance()?.systemCore;

    /// <summary>Makes and prepares a service. Null where the scene has one already.</summary>
    public static Task<T?> AddSystem<T>() where T : class, IGameSystem, new() => Registry?.AddSystem<T>() ?? Task.FromResult<T?>(null);

    /// <summary>Prepares a service that somebody has made, such as those of a battle's rules. Null where the scene has one already.</summary>
    public static Task<T?> AddSystem<T>(T system) where T : class, IGameSystem => Registry?.AddSystem(system) ?? Task.FromResult<T?>(null);

    /// <summary>Makes and prepares a panel. Null where the scene has one already.</summary>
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
