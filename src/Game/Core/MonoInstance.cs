namespace Kelto;

/// <summary>A component with a global instance: the one that was created last.</summary>
public abstract class MonoInstance<T> : Component where T : MonoInstance<T>
{
    static T? s_instance;
    static bool hasEverExisted;

    static MonoInstance() => Loop.Restarted += static () => (s_instance, hasEverExisted) = (null, false);

    /// <summary>Returns the instance, or null if none exists now.</summary>
    public static T? GetInstance() => s_instance.OrNull();

    /// <summary>Whether an instance has ever existed in this run.</summary>
    public static bool isValid() => hasEverExisted;

    public static void SetMonoInstance(T instance) => (s_instance, hasEverExisted) = (instance, true);

    protected override void OnCreated() => SetMonoInstance((T)this);

    /// <summary>Releases the instance. Otherwise its whole scene would stay in memory.</summary>
    protected override void OnDestroyed()
    {
        if (ReferenceEquals(s_instance, this)) s_instance = null;
    }
}
