using System.Collections.Concurrent;

namespace Engine;

/// <summary>Calls the hooks of the components that run, each type's only if it overrides them.</summary>
static class Lifecycle
{
    static readonly ConcurrentDictionary<Type, Hooks> hooksOf = new();
    static readonly CallList starting = new();
    static readonly CallList updating = new();
    static readonly CallList animating = new();
    static readonly CallList lateUpdating = new();
    static readonly CallList fixedUpdating = new();
    static readonly List<EngineObject> marked = [];

    [Flags]
    enum Hooks { None = 0, Update = 1, LateUpdate = 2, FixedUpdate = 4, Start = 8, Animate = 16 }

    public static void Add(Component component)
    {
        var hooks = hooksOf.GetOrAdd(component.GetType(), FindHooks);
        if (!component.HasStarted && (hooks & Hooks.Start) != 0) starting.Add(component);
        if ((hooks & Hooks.Update) != 0) updating.Add(component);
        if ((hooks & Hooks.Animate) != 0) animating.Add(component);
        if ((hooks & Hooks.LateUpdate) != 0) lateUpdating.Add(component);
        if ((hooks & Hooks.FixedUpdate) != 0) fixedUpdating.Add(component);
    }

    public static void Remove(Component component)
    {
        var hooks = hooksOf.GetOrAdd(component.GetType(), FindHooks);
        if (!component.HasStarted && (hooks & Hooks.Start) != 0) starting.Remove(component);
        if ((hooks & Hooks.Update) != 0) updating.Remove(component);
        if ((hooks & Hooks.Animate) != 0) animating.Remove(component);
        if ((hooks & Hooks.LateUpdate) != 0) lateUpdating.Remove(component);
        if ((hooks & Hooks.FixedUpdate) != 0) fixedUpdating.Remove(component);
    }

    public static void StartNew() => starting.Drain(static c =>
    {
        c.HasStarted = true;
        c.Start();
    });

    // What was switched on in the middle of a frame still starts before anything else happens to it.
    public static void Update()
    {
        StartNew();
        updating.CallAll(static c => c.Update());
    }

    public static void Animate() => animating.CallAll(static c => c.Animate());

    public static void LateUpdate()
    {
        StartNew();
        lateUpdating.CallAll(static c => c.LateUpdate());
    }

    public static void FixedUpdate()
    {
        StartNew();
        fixedUpdating.CallAll(static c => c.FixedUpdate());
    }

    public static void Quitting()
    {
        foreach (var component in Scenes.FindAll<Component>(withInactive: true)) Guard(component, static c => c.Quitting());
    }

    public static void DestroyLater(EngineObject target)
    {
        if (!target.IsDestroyed) marked.Add(target);
    }

    public static void DestroyMarked()
    {
        for (var i = 0; i < marked.Count; i++)
        {
            if (marked[i] is SceneObject sceneObject) sceneObject.DestroyNow();
            else ((Component)marked[i]).DestroyNow();
        }
        marked.Clear();
    }

    /// <summary>A component that fails must not take the frame with it.</summary>
    public static void Guard(Component component, Action<Component> call)
    {
        try
        {
            call(component);
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }

    public static void Reset()
    {
        starting.Clear();
        updating.Clear();
        animating.Clear();
        lateUpdating.Clear();
        fixedUpdating.Clear();
        marked.Clear();
    }

    static Hooks FindHooks(Type type)
    {
        return Has("OnUpdate", Hooks.Update) | Has("OnAnimate", Hooks.Animate) | Has("OnLateUpdate", Hooks.LateUpdate)
            | Has("OnFixedUpdate", Hooks.FixedUpdate) | Has("OnStarted", Hooks.Start);

        Hooks Has(string method, Hooks hook)
        {
            const BindingFlags flags = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public;
            return type.GetMethod(method, flags, [])!.DeclaringType == typeof(Component) ? Hooks.None : hook;
        }
    }

    /// <summary>Components in the order in which they came. They may come and go while it is gone through.</summary>
    sealed class CallList
    {
        readonly List<Component?> items = [];
        bool hasGaps;

        public void Add(Component component) => items.Add(component);

        public void Remove(Component component)
        {
            var index = items.IndexOf(component);
            if (index < 0) return;
            items[index] = null;
            hasGaps = true;
        }

        public void CallAll(Action<Component> call)
        {
            CloseGaps();
            var count = items.Count;
            for (var i = 0; i < count && i < items.Count; i++)
                if (items[i] is { } component) Guard(component, call);
        }

        /// <summary>Calls each once and forgets it; those that come meanwhile have their turn, too.</summary>
        public void Drain(Action<Component> call)
        {
            for (var i = 0; i < items.Count; i++)
                if (items[i] is { } component) Guard(component, call);
            items.Clear();
        }

        public void Clear() => items.Clear();

        void CloseGaps()
        {
            if (!hasGaps) return;
            items.RemoveAll(static item => item is null);
            hasGaps = false;
        }
    }
}
