namespace Engine;

/// <summary>Sends pointer events to the components under the pointer, once per frame.</summary>
static class PointerDispatcher
{
    // Distance in pixels that a finger may move during a tap.
    const float DragThreshold = 10;

    // Time in seconds during which a new element under a resting finger ignores taps. The second tap of a double tap was meant for the previous element.
    const double NewTargetSeconds = 0.3;

    static readonly List<SceneObject> entered = [];
    static readonly List<SceneObject> under = [];
    static PointerEvent pointer = new();
    static SceneObject? target;
    static SceneObject? pressed;
    static SceneObject? dragged;
    static bool isResting;
    static double newTargetTime = -NewTargetSeconds;

    /// <summary>True if an element has appeared under the pointer so recently that the player cannot have meant to tap it.</summary>
    public static bool IsTargetNew => Clock.RealTime - newTargetTime < NewTargetSeconds;

    public static void Step()
    {
        PressControl.StepSprings();
        pointer.Position = Input.Pointer;
        pointer.Move = Input.PointerMove;
        pointer.HoveredObject = Hits.First(Input.Pointer)?.Object;
        UpdateEntered();
        UpdateTarget();
        if (Input.WasPressed(Key.MouseLeft)) Press();
        if (pointer.Move != Vector2.Zero) Drag();
        if (Input.WasReleased(Key.MouseLeft)) Release();
        if (Input.Wheel != Vector2.Zero)
        {
            pointer.Wheel = Input.Wheel;
            Send<IScroll>(Find<IScroll>(pointer.HoveredObject), static (target, e) => target.OnScroll(e));
        }
    }

    /// <summary>Cancels the press on an object that was deactivated, so that releasing it is not a click.</summary>
    public static void CancelPress(SceneObject hidden)
    {
        if (ReferenceEquals(pressed, hidden)) pressed = null;
        // Forget the deactivated object. If it is soon shown again, for example as the button of the next dialog, it counts as a new element.
        if (ReferenceEquals(target, hidden)) target = null;
    }

    public static void Reset()
    {
        entered.Clear();
        pointer = new PointerEvent();
        target = pressed = dragged = null;
        (isResting, newTargetTime) = (false, -NewTargetSeconds);
    }

    static void UpdateEntered()
    {
        under.Clear();
        for (var ancestor = pointer.HoveredObject; ancestor is not null; ancestor = ancestor.Parent) under.Add(ancestor);
        for (var i = 0; i < entered.Count; i++)
            if (!under.Contains(entered[i])) Send<IPointerExit>(entered[i], static (target, e) => target.OnPointerExit(e));
        for (var i = 0; i < under.Count; i++)
            if (!entered.Contains(under[i])) Send<IPointerEnter>(under[i], static (target, e) => target.OnPointerEnter(e));
        entered.Clear();
        entered.AddRange(under);
    }

    static void UpdateTarget()
    {
        var previous = target;
        target = Find<IPointerDown>(pointer.HoveredObject) ?? Find<IPointerUp>(pointer.HoveredObject) ?? Find<IPointerClick>(pointer.HoveredObject);
        isResting &= Vector2.Distance(pointer.Position, pointer.PressPosition) < DragThreshold;
        if (!isResting) newTargetTime = -NewTargetSeconds;
        else if (target != previous) newTargetTime = Clock.RealTime;
    }

    static void Press()
    {
        pointer = new PointerEvent { Position = pointer.Position, PressPosition = pointer.Position, HoveredObject = pointer.HoveredObject };
        isResting = true;
        if (IsTargetNew) return;
        dragged = Find<IDrag>(pointer.HoveredObject);
        pressed = target;
        Send<IPointerDown>(pressed, static (target, e) => target.OnPointerDown(e));
    }

    static void Drag()
    {
        if (dragged is null || !Input.IsDown(Key.MouseLeft) && !Input.WasReleased(Key.MouseLeft)) return;
        if (!pointer.IsDragging)
        {
            if (!pointer.DragsAtOnce && Vector2.Distance(pointer.Position, pointer.PressPosition) < DragThreshold) return;
            pointer.IsDragging = true;
            Send<IDragBegin>(dragged, static (target, e) => target.OnDragBegin(e));
        }
        if (pressed is not null && pressed != dragged)
        {
            Send<IPointerUp>(pressed, static (target, e) => target.OnPointerUp(e));
            pressed = null;
        }
        Send<IDrag>(dragged, static (target, e) => target.OnDrag(e));
    }

    static void Release()
    {
        Send<IPointerUp>(pressed, static (target, e) => target.OnPointerUp(e));
        if (!pointer.IsDragging && !pointer.IsHandled && pressed is not null && pressed == Find<IPointerClick>(pointer.HoveredObject))
            Send<IPointerClick>(pressed, static (target, e) => target.OnPointerClick(e));
        if (pointer.IsDragging) Send<IDragEnd>(dragged, static (target, e) => target.OnDragEnd(e));
        pointer.IsDragging = false;
        pressed = dragged = null;
    }

    /// <summary>Returns the nearest object that has a listener for this event: the given object or one of its parents. Null if there is none.</summary>
    static SceneObject? Find<T>(SceneObject? from) where T : class
    {
        for (var candidate = from; candidate is not null; candidate = candidate.Parent)
            foreach (var component in candidate.Components)
                if (IsListener<T>(component)) return candidate;
        return null;
    }

    /// <summary>Copy the listeners, because a button may close its own window during the event.</summary>
    static void Send<T>(SceneObject? target, Action<T, PointerEvent> call) where T : class
    {
        if (target is null) return;
        foreach (var listener in target.Components.Where(IsListener<T>).ToArray())
            if (listener.Exists()) Lifecycle.InvokeSafely(listener, component => call((T)(object)component, pointer));
    }

    static bool IsListener<T>(Component component) where T : class
        => component is T && component.IsRunning && (component is not PointerEvents events || events.HasListener<T>());
}
