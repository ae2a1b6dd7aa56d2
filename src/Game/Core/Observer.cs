namespace Kelto;

/// <summary>The callbacks of an event, plain ones and ones that begin a task.</summary>
public abstract class Observer<TAction, TActionAsync> where TAction : Delegate where TActionAsync : Delegate
{
    readonly List<TAction> _action = [];
    readonly List<TActionAsync> _actionAsync = [];

    public void Register(TAction action) => _action.Add(action);

    public void Register(TActionAsync actionAsync) => _actionAsync.Add(actionAsync);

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
        _action.RemoveAll(IsOrphan);
        _actionAsync.RemoveAll(IsOrphan);
        var last = Task.CompletedTask;
        try
        {
            foreach (var action in _action.ToArray()) call(action);
            foreach (var action in _actionAsync.ToArray()) (last = start(action)).Forget();
        }
        catch (Exception exception)
        {
            Log.Error(exception);
            return Task.FromException(exception);
        }
        return last;
    }

    static bool IsOrphan(Delegate action) => action.Target is EngineObject { IsDestroyed: true };

    static void RemoveLast<T>(List<T> actions, T? action) where T : Delegate
    {
        var index = action is null ? -1 : actions.LastIndexOf(action);
        if (index >= 0) actions.RemoveAt(index);
    }
}
