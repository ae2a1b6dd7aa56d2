namespace Engine;

/// <summary>Sends pointer events to the components under the pointer, once per frame.</summary>
static class PointerDispatcher
{
    // Distance in pixels that a finger may move during a tap.
    const float DragThreshold = 10;

    // Time in seconds during which a new element under a resting finger ignores taps. The second tap of a double tap was meant for the previous element.
    const double Surprise = 0.3;

    static readonly List<SceneObject> entered = [];
    static readonly List<SceneObject> under = [];
    static PointerEvent pointer = new();
    static SceneObject? aim;
    static SceneObject? pressed;
    static SceneObject? dragged;
    static bool rests;
    static double surprisedAt = -Surprise;

    /// <summary>True if an element has appeared under the pointer so recently that the player cannot have meant to tap it.</summary>
    public static bool IsSurprised => Clock.RealTime - surprisedAt < Surprise;

    public static void Step()
    {
        PressControl.StepSprings();
        pointer.Position = Input.Pointer;
        pointer.Move = Input.PointerMove;
        pointer.Over = Hits.First(Input.Pointer)?.Object;
        Hover();
        Aim();
        if (Input.WasPressed(Key.MouseLeft)) Press();
        if (pointer.Move != Vector2.Zero) Drag();
        if (Input.WasReleased(Key.MouseLeft)) Release();
        if (Input.Wheel != Vector2.Zero)
        {
            pointer.Wheel = Input.Wheel;
            Tell<IScroll>(Find<IScroll>(pointer.Over), static (target, e) => target.OnScroll(e));
        }
    }

    /// <summary>Cancels the press on an object that was deactivated, so that releasing it is not a click.</summary>
    public static void Forget(SceneObject target)
    {
        if (ReferenceEquals(pressed, target)) pressed = null;
    }

    public static void Reset()
    {
        entered.Clear();
        pointer = new PointerEvent();
        aim = pressed = dragged = null;
        (rests, surprisedAt) = (false, -Surprise);
    }

    static void Hover()
    {
        under.Clear();
        for (var above = pointer.Over; above is not null; above = above.Parent) under.Add(above);
        for (var i = 0; i < entered.Count; i++)
            if (!under.Contains(entered[i])) Tell<IPointerExit>(entered[i], static (target, e) => target.OnPointerExit(e));
        for (var i = 0; i < under.Count; i++)
            if (!entered.Contains(under[i])) Tell<IPointerEnter>(under[i], static (target, e) => target.OnPointerEnter(e));
        entered.Clear();
        entered.AddRange(under);
    }

    static void Aim()
    {
        var before = aim;
        aim = Find<IPointerDown>(pointer.Over) ?? Find<IPointerUp>(pointer.Over) ?? Find<IPointerClick>(pointer.Over);
        rests &= Vector2.Distance(pointer.Position, pointer.PressPosition) < DragThreshold;
        if (!rests) surprisedAt = -Surprise;
        else if (aim != before) surprisedAt = Clock.RealTime;
    }

    static void Press()
    {
        pointer = new PointerEvent { Position = pointer.Position, PressPosition = pointer.Position, Over = pointer.Over };
        rests = true;
        if (IsSurprised) return;
        dragged = Find<IDrag>(pointer.Over);
        pressed = aim;
        Tell<IPointerDown>(pressed, static (target, e) => target.OnPointerDown(e));
    }

    static void Drag()
    {
        if (dragged is null || !Input.IsDown(Key.MouseLeft) && !Input.WasReleased(Key.MouseLeft)) return;
        if (!pointer.IsDragging)
        {
            if (!pointer.DragsAtOnce && Vector2.Distance(pointer.Position, pointer.PressPosition) < DragThreshold) return;
            pointer.IsDragging = true;
            Tell<IDragBegin>(dragged, static (target, e) => target.OnDragBegin(e));
        }
        if (pressed is not null && pressed != dragged)
        {
            Tell<IPointerUp>(pressed, static (target, e) => target.OnPointerUp(e));
            pressed = null;
        }
        Tell<IDrag>(dragged, static (target, e) => target.OnDrag(e));
    }

    static void Release()
    {
        Tell<IPointerUp>(pressed, static (target, e) => target.OnPointerUp(e));
        if (!pointer.IsDragging && !pointer.IsSpent && pressed is not null && pressed == Find<IPointerClick>(pointer.Over))
            Tell<IPointerClick>(pressed, static (target, e) => target.OnPointerClick(e));
        if (pointer.IsDragging) Tell<IDragEnd>(dragged, static (target, e) => target.OnDragEnd(e));
        pointer.IsDragging = false;
        pressed = dragged = null;
    }

    /// <summary>Returns the nearest object that has a listener for this event: the given object or one of its parents.</summary>
    static SceneObject? Find<T>(SceneObject? from) where T : class
    {
        for (var candidate = from; candidate is not null; candidate = candidate.Parent)
            foreach (var component in candidate.Components)
                if (Hears<T>(component)) return candidate;
        return null;
    }

    /// <summary>Copy the listeners, because a button may close its own window during the event.</summary>
    static void Tell<T>(SceneObject? target, Action<T, PointerEvent> call) where T : class
    {
        if (target is null) return;
        foreach (var listener in target.Components.Where(Hears<T>).ToArray())
            if (listener != null) Lifecycle.Guard(listener, component => call((T)(object)component, pointer));
    }

    static bool Hears<T>(Component component) where T : class
        => component is T && component.IsRunning && (component is not PointerEvents events || events.Hears<T>());
}
