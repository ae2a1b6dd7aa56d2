namespace Engine;

/// <summary>Tells the interface, once a frame, what the pointer does to it.</summary>
static class PointerDispatcher
{
    // Longest distance that a finger may slip during a tap, in pixels.
    const float DragThreshold = 10;

    // Time after which a new button under a resting finger takes a press, in seconds. The second half of a double tap is meant for the button before.
    const double Surprise = 0.3;

    static readonly List<SceneObject> entered = [];
    static readonly List<SceneObject> under = [];
    static PointerEvent pointer = new();
    static SceneObject? aim;
    static SceneObject? pressed;
    static SceneObject? dragged;
    static bool rests;
    static double surprisedAt = -Surprise;

    /// <summary>Whether a press is ignored now, because the button under the finger has just appeared.</summary>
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

    /// <summary>Ends the press on a button that is hidden or switched off, without a click.</summary>
    public static void Forget(SceneObject target)
    {
        if (ReferenceEquals(pressed, target)) pressed = null;
        // If the button is shown again at once, as in a dialog that follows another one, it counts as a new button.
        if (ReferenceEquals(aim, target)) aim = null;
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

    /// <summary>The nearest object, from one toward the root, on which something hears of this.</summary>
    static SceneObject? Find<T>(SceneObject? from) where T : class
    {
        for (var candidate = from; candidate is not null; candidate = candidate.Parent)
            foreach (var component in candidate.Components)
                if (Hears<T>(component)) return candidate;
        return null;
    }

    /// <summary>A button that closes its own window is still heard to click.</summary>
    static void Tell<T>(SceneObject? target, Action<T, PointerEvent> call) where T : class
    {
        if (target is null) return;
        foreach (var listener in target.Components.Where(Hears<T>).ToArray())
            if (listener != null) Lifecycle.Guard(listener, component => call((T)(object)component, pointer));
    }

    static bool Hears<T>(Component component) where T : class
        => component is T && component.IsRunning && (component is not PointerEvents events || events.Hears<T>());
}
