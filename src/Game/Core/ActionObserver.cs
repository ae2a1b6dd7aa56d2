namespace Kelto;

/// <summary>
/// An event with listeners. A callback is removed automatically when the object that has registered it is destroyed.
/// <c>Notify</c> returns the task of the last asynchronous callback.
/// </summary>
public sealed class ActionObserver : Observer<Action, Func<Task>>
{
    public Task Notify() => Notify(static action => action(), static action => action());
}

/// <summary>An event that passes a value to its listeners. A callback is removed automatically when the object that has registered it is destroyed.</summary>
public sealed class ActionObserver<T> : Observer<Action<T>, Func<T, Task>>
{
    public Task Notify(T para1) => Notify(action => action(para1), action => action(para1));
}
