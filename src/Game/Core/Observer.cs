namespace Kelto;

/// <summary>The callbacks of an event, plain ones and ones that begin a task.</summary>
public abstract class Observer<TAction, TActionAsync> where TAction : Delegate where TActionAsync : Delegate
{
    readonly List<TAction> _action = [];
    readonly List<TActionAsync> _actionAsync = [];

    public void Register(TAction action)
    {
        DropOrphans();
        _action.Add(action);
    }

    public void Register(TActionAsync actionAsync)
    {
        DropOrphans();
        _actionAsync.Add(actionAsync);
    }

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

    // They hold all of their old scene.
    void DropOrphans()
    {
        _action.RemoveAll(static action => IsOrphan(action.Target));
        _actionAsync.RemoveAll(static action => IsOrphan(action.Target));
    }

    static bool IsOrphan(object? target) => target switch
    {
        EngineObject component => component.IsDestroyed,
        // A lambda that shares variables with its method: the compiler keeps the component among them.
        not null when target.GetType().Name.StartsWith("<>c__DisplayClass", StringComparison.Ordinal)
            => target.GetType().GetFields().Where(static field => field.Name.StartsWith("<>4__this", StringComparison.Ordinal) || field.Name.StartsWith("CS$<>8__locals", StringComparison.Ordinal))
                .Any(field => IsOrphan(field.GetValue(target))),
        _ => false,
    };

    static void RemoveLast<T>(List<T> actions, T? action) where T : Delegate
    {
        var index = action is null ? -1 : actions.LastIndexOf(action);
        if (index >= 0) actions.RemoveAt(index);
    }
}
