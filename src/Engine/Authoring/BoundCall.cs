using System.Globalization;

namespace Engine;

/// <summary>
/// A method of a component that a content file binds to an event, such as the tap on a button. Its argument is in the file, or comes from the event.
/// </summary>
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
        var (name, argumentText) = text.IndexOf('(') is >= 0 and var parenthesis ? (text[..parenthesis], text[(parenthesis + 1)..].TrimEnd(')')) : (text, "");
        var eventParameters = eventType.GetMethod("Invoke")!.GetParameters();
        for (var current = from; current is not null; current = current.Parent)
            foreach (var component in current.Components)
                foreach (var method in Methods(component.GetType()))
                {
                    if (method.Name != name) continue;
                    var parameters = method.GetParameters();
                    if (parameters.Length == 0 && argumentText == "") return new BoundCall(component, method, []).CreateDelegate(eventType);
                    if (parameters.Length != 1) continue;
                    if (argumentText != "" && Values.CanRead(parameters[0].ParameterType) && Values.Read(parameters[0].ParameterType, argumentText) is { } value)
                        return new BoundCall(component, method, [value]).CreateDelegate(eventType);
                    if (argumentText == "" && eventParameters.Length == 1 && parameters[0].ParameterType.IsAssignableFrom(eventParameters[0].ParameterType))
                        return new BoundCall(component, method, null).CreateDelegate(eventType);
                }
        return null;
    }

    /// <summary>
    /// Copies the method calls that content has bound to an event of an object, for the copy of this object. The new calls go to the components of the copy.
    /// Returns null if there are none. Actions that code has added are not copied.
    /// </summary>
    public static Delegate? Redirect(Delegate calls, Func<object, object> translate)
    {
        Delegate? redirected = null;
        foreach (var call in calls.GetInvocationList())
            if (call.Target is BoundCall bound)
                redirected = Delegate.Combine(redirected, new BoundCall((Component)translate(bound.target), bound.method, bound.argument).CreateDelegate(call.GetType()));
        return redirected;
    }

    /// <summary>Returns the methods that content can use: all methods of game classes, but only public ones of engine classes.</summary>
    public static IEnumerable<MethodInfo> Methods(Type type)
    {
        const BindingFlags publicMethods = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        for (var level = type; level is not null && level != typeof(Component); level = level.BaseType)
            foreach (var method in level.GetMethods(level.Assembly == typeof(Component).Assembly ? publicMethods : publicMethods | BindingFlags.NonPublic)) yield return method;
    }

    Delegate CreateDelegate(Type eventType)
    {
        var eventParameters = eventType.GetMethod("Invoke")!.GetParameters();
        var handler = eventParameters.Length == 0
            ? typeof(BoundCall).GetMethod(nameof(Call), BindingFlags.Instance | BindingFlags.NonPublic)!
            : typeof(BoundCall).GetMethod(nameof(CallWith), BindingFlags.Instance | BindingFlags.NonPublic)!.MakeGenericMethod(eventParameters[0].ParameterType);
        return handler.CreateDelegate(eventType, this);
    }

    void Call() => Run(argument!);

    void CallWith<T>(T value) => Run(argument ?? [value]);

    void Run(object?[] arguments) => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, CultureInfo.InvariantCulture);
}
