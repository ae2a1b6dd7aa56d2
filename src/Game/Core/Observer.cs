namespace Kelto;

/// <summary>The list of callbacks of an event: synchronous ones, and asynchronous ones that return a task.</summary>
public abstract class Observer<TAction, TActionAsync> where TAction : Delegate where TActionAsync : Delegate
{
    readonly List<(TAction Call, EngineObject? Owner)> _action = [];
    readonly List<(TActionAsync Call, EngineObject? Owner)> _actionAsync = [];

    /// <summary>Adds a callback.</summary>
    /// <param name="owner">
    /// The callback is removed when this object is destroyed. If it is null and the callback is a method of a component, that component is the owner.
    /// Set the owner for a lambda that captures local variables.
    /// </param>
    public void Register(TAction action, EngineObject? owner = null) => Add(_action, action, owner);

    /// <summary>Adds an asynchronous callback.</summary>
    /// <param name="owner">
    /// The callback is removed when this object is destroyed. If it is null and the callback is a method of a component, that component is the owner.
    /// </param>
    public void Register(TActionAsync actionAsync, EngineObject? owner = null) => Add(_actionAsync, actionAsync, owner);

    public void Remove(TAction? action) => RemoveLast(_action, action);

    public void Remove(TActionAsync? actionAsync) => RemoveLast(_actionAsync, actionAsync);

    public void Clear()
    {
        _action.Clear();
        _actionAsync.Clear();
    }

    /// <summary>Calls all callbacks. Exceptions are logged here, because most callers ignore the returned task.</summary>
    protected Task Notify(Action<TAction> call, Func<TActionAsync, Task> start)
    {
        DropOrphans();
        var last = Task.CompletedTask;
        try
        {
            foreach (var (action, _) in _action.ToArray()) call(action);
            foreach (var (action, _) in _actionAsync.ToArray()) (last = start(action)).Forget();
        }
        catch (Exception exception)
        {
            Log.Error(exception);
            return Task.FromException(exception);
        }
        return last;
    }

    void Add<T>(List<(T Call, EngineObject? Owner)> actions, T action, EngineObject? owner) where T : Delegate
    {
        DropOrphans();
        actions.Add((action, owner ?? action.Target as EngineObject));
    }

    // Removes the callbacks of destroyed objects. They would keep the whole old scene in memory.
    void DropOrphans()
    {
        _action.RemoveAll(static action => action.Owner is { IsDestroyed: true });
        _actionAsync.RemoveAll(static action => action.Owner is { IsDestroyed: true });
    }

    static void RemoveLast<T>(List<(T Call, EngineObject? Owner)> actions, T? action) where T : Delegate
    {
        var index = actions.FindLastIndex(entry => entry.Call == action);
        if (index >= 0) actions.RemoveAt(index);
    }
}
