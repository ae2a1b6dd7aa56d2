namespace Kelto;

/// <summary>
/// An event that others listen to. Nobody has to leave: a callback ends with the component whose method it is, or with its owner.
/// Whoever notifies may wait for the last of the tasks that were begun.
/// </summary>
public sealed class ActionObserver : Observer<Action, Func<Task>>
{
    public Task Notify() => Notify(static action => action(), static action => action());
}

/// <inheritdoc cref="ActionObserver"/>
public sealed class ActionObserver<T> : Observer<Action<T>, Func<T, Task>>
{
    public Task Notify(T para1) => Notify(action => action(para1), action => action(para1));
}
