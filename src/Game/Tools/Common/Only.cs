namespace Kelto;

/// <summary>The one component of a kind that there is at the moment, for those that others reach from everywhere: <c>Only&lt;SystemUI&gt;.Instance</c>.</summary>
public static class Only<T> where T : Component
{
    static T? found;

    static Only() => Loop.Restarted += static () => found = null;

    /// <summary>Null where no loaded scene has one.</summary>
    public static T? Instance => found = found.OrNull() ?? Scenes.Find<T>(withInactive: true);
}
