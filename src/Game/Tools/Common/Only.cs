namespace Kelto;

/// <summary>Finds a component of which the loaded scenes contain only one: <c>Only&lt;SystemUI&gt;.Instance</c>.</summary>
public static class Only<T> where T : Component
{
    /// <summary>Last component that was found. It is a weak reference, so that a closed scene does not stay in memory.</summary>
    static readonly WeakReference<T?> found = new(null);

    static Only() => Loop.Restarted += static () => found.SetTarget(null);

    /// <summary>Returns the component, or null if no loaded scene has one.</summary>
    public static T? Instance
    {
        get
        {
            if (found.TryGetTarget(out var cached) && !cached.IsDestroyed) return cached;
            var instance = Scenes.Find<T>(withInactive: true);
            found.SetTarget(instance);
            return instance;
        }
    }
}
