namespace Kelto;

/// <summary>The callbacks of an event, plain ones and ones that begin a task.</summary>
public abstract class Observer<TAction, TActionAsync> where TAction : Delegate where TActionAsync : Delegate
{
    readonly List<(TAction Call, EngineObject? Owner)> _action = [];
    readonly List<(TActionAsync Call, EngineObject? Owner)> _actionAsync = [];

    /// <param name="owner">With whom the callback ends. A method of a component, and a lambda that uses nothing else, has it already; one that also uses variables needs it.</param>
    public void Register(TAction action, EngineObject? owner = null) => Add(_action, action, owner);

    /// <inheritdoc cref="Register(TAction, EngineObject?)"/>
    public void Register(TActionAsync actionAsync, EngineObject? owner = null) => Add(_actionAsync, actionAsync, owner);

    public void Remove(TAction? action) => RemoveLast(_action, action);

    public void Remove(TActionAsync? actionAsync) => RemoveLast(_actionAsync, actionAsync);

    public void Clear()
    {
        _action.Clear();
        _actionAsync.Clear();
    }

    /// <summary>Whatever fails is logged, as hardly anybody looks at the task.</summary>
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

    // They hold all of their old scene.
    void DropOrphans()
    {
        _action.RemoveAll(static action => action.Owner is { IsDestroyed: true });
        _actionAsync.RemoveAll(static action => action.Owner is { IsDestroyed: true });
    }

    static void RemoveLast<T>(List<(T Call, EngineObject? Owner)> actions, T? action) where T : Delegate
    {
        var index = actions.FindLastIndex(known => known.Call == action);
        if (index >= 0) actions.RemoveAt(index);
    }
}
