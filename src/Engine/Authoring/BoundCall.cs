using System.Globalization;

namespace Engine;

/// <summary>A method of a component that content binds to an event. The argument is written in content, or comes from the event.</summary>
sealed class BoundCall
{
    readonly Component target;
    readonly MethodInfo method;
    readonly object?[]? argument;

    BoundCall(Component target, MethodInfo method, object?[]? argument) => (this.target, this.method, this.argument) = (target, method, argument);

    /// <summary>
    /// Binds a call such as "Close" or "Scroll(0.5)" to the nearest component with this method, on the object or its parents. Returns null if there is none.
    /// </summary>
    public static Delegate? Make(Type eventType, string text, SceneObject from)
    {
        var (name, written) = text.IndexOf('(') is >= 0 and var open ? (text[..open], text[(open + 1)..].TrimEnd(')')) : (text, "");
        var given = eventType.GetMethod("Invoke")!.GetParameters();
        for (var at = from; at is not null; at = at.Parent)
            foreach (var component in at.Components)
                foreach (var method in Methods(component.GetType()))
                {
                    if (method.Name != name) continue;
                    var wanted = method.GetParameters();
                    if (wanted.Length == 0 && written == "") return new BoundCall(component, method, []).As(eventType);
                    if (wanted.Length != 1) continue;
                    if (written != "" && Values.CanRead(wanted[0].ParameterType) && Values.Read(wanted[0].ParameterType, written) is { } value)
                        return new BoundCall(component, method, [value]).As(eventType);
                    if (written == "" && given.Length == 1 && wanted[0].ParameterType.IsAssignableFrom(given[0].ParameterType))
                        return new BoundCall(component, method, null).As(eventType);
                }
        return null;
    }

    /// <summary>Returns the calls of an event for the copy of an object; null if there are none. Actions that code has added are left out.</summary>
    public static Delegate? Redirect(Delegate calls, Func<object, object> translate)
    {
        Delegate? redirected = null;
        foreach (var call in calls.GetInvocationList())
            if (call.Target is BoundCall bound)
                redirected = Delegate.Combine(redirected, new BoundCall((Component)translate(bound.target), bound.method, bound.argument).As(call.GetType()));
        return redirected;
    }

    /// <summary>Returns the methods that content can use: all methods of game classes, but only public ones of engine classes.</summary>
    public static IEnumerable<MethodInfo> Methods(Type type)
    {
        const BindingFlags open = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        for (var level = type; level is not null && level != typeof(Component); level = level.BaseType)
            foreach (var method in level.GetMethods(level.Assembly == typeof(Component).Assembly ? open : open | BindingFlags.NonPublic)) yield return method;
    }

    Delegate As(Type eventType)
    {
        var given = eventType.GetMethod("Invoke")!.GetParameters();
        var own = given.Length == 0
            ? typeof(BoundCall).GetMethod(nameof(Call), BindingFlags.Instance | BindingFlags.NonPublic)!
            : typeof(BoundCall).GetMethod(nameof(CallWith), BindingFlags.Instance | BindingFlags.NonPublic)!.MakeGenericMethod(given[0].ParameterType);
        return own.CreateDelegate(eventType, this);
    }

    void Call() => Run(argument!);

    void CallWith<T>(T value) => Run(argument ?? [value]);

    void Run(object?[] arguments) => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, CultureInfo.InvariantCulture);
}
