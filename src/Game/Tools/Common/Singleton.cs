namespace Kelto;

/// <summary>
/// Component that is created at its first use and stays in all scenes. Do not place it in a scene: if it is destroyed, the game counts as ending, and
/// <see cref="Instance"/> returns null from then on.
/// </summary>
public abstract class Singleton<T> : Component where T : Singleton<T>, new()
{
    static T? _instance;
    static bool applicationIsQuitting;

    static Singleton() => Loop.Restarted += static () => (_instance, applicationIsQuitting) = (null, false);

    public static T? Instance
    {
        get
        {
            if (applicationIsQuitting) return null;
            return _instance ??= Scenes.Find<T>() ?? Create();
        }
    }

    protected override void OnDestroyed() => applicationIsQuitting = true;

    static T Create()
    {
        var owner = new SceneObject($"[Singleton]{typeof(T).FullName}");
        owner.KeepAcrossScenes();
        return owner.Add<T>();
    }
}
