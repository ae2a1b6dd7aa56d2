namespace Kelto;

/// <summary>A component of which one is reached from everywhere: the one that was created last.</summary>
public abstract class MonoInstance<T> : Component where T : MonoInstance<T>
{
    static T? s_instance;

    static MonoInstance() => Loop.Restarted += static () => s_instance = null;

    /// <summary>Null before the first one and after the last one is gone.</summary>
    public static T? GetInstance() => s_instance.OrNull();

    /// <summary>Whether there has ever been one in this run.</summary>
    public static bool isValid() => s_instance is not null;

    public static void SetMonoInstance(T instance) => s_instance = instance;

    protected override void OnCreated() => SetMonoInstance((T)this);
}
