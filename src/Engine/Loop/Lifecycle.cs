/*
 * Sorts components into one call list per event method and runs these lists when Loop.Step asks
 * for them. Add looks up which event methods the component's type overrides and enters it in the
 * matching lists; Remove takes it out of them again. Within a frame, new components start first,
 * then come the fixed updates, Update, Animate and LateUpdate, and finally DestroyMarked destroys
 * what DestroyLater has collected. The lists are static and have no lock, whereas exceptions of
 * event methods are caught per component.
 */
using System.Collections.Concurrent;

namespace Engine;

/// <summary>Calls the event methods of all running components. Components that do not override a method cost nothing.</summary>
static class Lifecycle
{
    /// <summary>
    /// Caches the result of the reflection in FindHooks per type. Reset keeps it, because the
    /// overrides of a type do not change.
    /// </summary>
    static readonly ConcurrentDictionary<Type, Hooks> hooksOf = new();
    static readonly CallList starting = new();
    static readonly CallList updating = new();
    static readonly CallList animating = new();
    static readonly CallList lateUpdating = new();
    static readonly CallList fixedUpdating = new();
    static readonly List<EngineObject> toDestroy = [];

    [Flags]
    enum Hooks { None = 0, Update = 1, LateUpdate = 2, FixedUpdate = 4, Start = 8, Animate = 16 }

    public static void Add(Component component)
    {
        var hooks = hooksOf.GetOrAdd(component.GetType(), FindHooks);
        // A component that is removed and added again after its start is not started twice. If it
        // is removed before its start, it is queued again by the next Add.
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

    public static void StartNew() => starting.CallAndClear(static c =>
    {
        // Set before the call, so a Start that throws is not repeated, and a component that is
        // removed and added again within its own Start is not queued again.
        c.HasStarted = true;
        c.Start();
    });

    // A component that was enabled during the frame must start before any of its other event methods runs.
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

    /// <summary>
    /// Runs once per Clock.FixedStep of accumulated game time, so a frame may have none or several:
    /// from zero, a Delta of 0.05 gives two calls and carries 0.01 over.
    /// </summary>
    public static void FixedUpdate()
    {
        StartNew();
        fixedUpdating.CallAll(static c => c.FixedUpdate());
    }

    /// <summary>
    /// Searches the scenes instead of the call lists, so that inactive components are told, too.
    /// </summary>
    public static void Quitting()
    {
        foreach (var component in Scenes.FindAll<Component>(withInactive: true)) InvokeSafely(component, static c => c.Quitting());
    }

    public static void DestroyLater(EngineObject target)
    {
        if (!target.IsDestroyed) toDestroy.Add(target);
    }

    public static void DestroyMarked()
    {
        // Counts by index, because destroying an object may mark others. These are appended and
        // destroyed in the same pass; a foreach would throw.
        for (var i = 0; i < toDestroy.Count; i++)
        {
            if (toDestroy[i] is SceneObject sceneObject) sceneObject.DestroyNow();
            else ((Component)toDestroy[i]).DestroyNow();
        }
        toDestroy.Clear();
    }

    /// <summary>Logs the exception of an event method, so that the others still run.</summary>
    public static void InvokeSafely(Component component, Action<Component> call)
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
        toDestroy.Clear();
    }

    static Hooks FindHooks(Type type)
    {
        return Has("OnUpdate", Hooks.Update) | Has("OnAnimate", Hooks.Animate) | Has("OnLateUpdate", Hooks.LateUpdate)
            | Has("OnFixedUpdate", Hooks.FixedUpdate) | Has("OnStarted", Hooks.Start);

        Hooks Has(string method, Hooks hook)
        {
            const BindingFlags flags = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public;
            // An override is declared by a type other than Component. The lookup uses names, so
            // renaming one of these methods in Component without its string here makes GetMethod
            // return null, and Add fails.
            return type.GetMethod(method, flags, [])!.DeclaringType == typeof(Component) ? Hooks.None : hook;
        }
    }

    /// <summary>
    /// A list of components whose event method is called, in the order in which they were added. Components can be added and removed while the calls are
    /// running.
    /// </summary>
    sealed class CallList
    {
        readonly List<Component?> items = [];
        bool hasGaps;

        public void Add(Component component) => items.Add(component);

        public void Remove(Component component)
        {
            var index = items.IndexOf(component);
            if (index < 0) return;
            // Leaves a gap instead of shifting the later items, so that a running loop neither
            // skips nor repeats a component.
            items[index] = null;
            hasGaps = true;
        }

        public void CallAll(Action<Component> call)
        {
            CloseGaps();
            // Components added during the calls wait for the next pass. With A, B, C in the list,
            // if A removes B and adds D, this pass calls A and C, the next one A, C and D. The
            // second loop condition ends the pass if the list is cleared meanwhile.
            var count = items.Count;
            for (var i = 0; i < count && i < items.Count; i++)
                if (items[i] is { } component) InvokeSafely(component, call);
        }

        /// <summary>Calls each component once and removes it, including those that are added during the calls.</summary>
        public void CallAndClear(Action<Component> call)
        {
            // Reads the count anew each time, so a component that is enabled by another's Start is
            // started in the same pass.
            for (var i = 0; i < items.Count; i++)
                if (items[i] is { } component) InvokeSafely(component, call);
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
