namespace Kelto;

/// <summary>
/// A component that is made when it is first asked for and then outlives all scenes.
/// Once it is destroyed the run is about to end, and there is none any more: do not place one in a scene.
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
