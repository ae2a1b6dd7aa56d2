namespace Engine;

/// <summary>A control whose knob is dragged along its way, which is the knob's parent.</summary>
public abstract class SlideControl : Control, IPointerDown, IDrag
{
    float grip;

    [Authored]
    public RectTransform? Knob
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>0 from left to right, 1 from bottom to top.</summary>
    private protected abstract int Axis { get; }

    /// <summary>How much of its way the knob covers; 0 is one that stands on a point.</summary>
    private protected abstract float KnobLength { get; }

    /// <summary>How far along the knob is.</summary>
    private protected abstract float Progress { get; }

    public void OnPointerDown(PointerEvent pointer)
    {
        pointer.DragsAtOnce = true;
        if (!IsUsable) return;
        // Taken by the knob, it does not jump; elsewhere the knob comes to the finger.
        grip = Knob != null && Knob.Contains(pointer.Position, Canvas.Above(Rect)?.SeenBy) ? ProgressAt(pointer.Position) - Progress : 0;
        MoveTo(ProgressAt(pointer.Position) - grip);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsUsable) MoveTo(ProgressAt(pointer.Position) - grip);
    }

    /// <summary>The player wants the knob there; it may be beyond the ends.</summary>
    private protected abstract void MoveTo(float progress);

    private protected virtual void Show()
    {
        if (Knob == null) return;
        var (min, max) = (Knob.AnchorMin, Knob.AnchorMax);
        min[Axis] = Progress * (1 - KnobLength);
        max[Axis] = min[Axis] + KnobLength;
        (Knob.AnchorMin, Knob.AnchorMax) = (min, max);
    }

    float ProgressAt(Vector2 pixel)
    {
        var way = Knob.OrNull()?.Parent as RectTransform ?? Rect;
        if (KnobLength >= 1 || way.FromScreen(pixel, Canvas.Above(Rect)?.SeenBy) is not { } point) return Progress;
        return ((point - way.Rect.Min)[Axis] / way.Size[Axis] - KnobLength / 2) / (1 - KnobLength);
    }
}
