namespace Engine;

/// <summary>Base class of controls with a knob that the player drags. The knob moves within its parent object.</summary>
public abstract class SlideControl : Control, IPointerDown, IDrag
{
    float dragOffset;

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

    /// <summary>Axis of the movement: 0 from left to right, 1 from bottom to top.</summary>
    private protected abstract int Axis { get; }

    /// <summary>Length of the knob as a fraction of its track; 0 if the knob marks a point.</summary>
    private protected abstract float KnobLength { get; }

    /// <summary>Position of the knob on its track, from 0 to 1.</summary>
    private protected abstract float Progress { get; }

    public void OnPointerDown(PointerEvent pointer)
    {
        pointer.DragsAtOnce = true;
        if (!IsUsable) return;
        // If the player presses the knob itself, it does not jump. If the player presses the track, the knob moves to the finger.
        dragOffset = Knob.Exists() && Knob.Contains(pointer.Position, Canvas.Above(Rect)?.ViewCamera) ? GetProgress(pointer.Position) - Progress : 0;
        MoveTo(GetProgress(pointer.Position) - dragOffset);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsUsable) MoveTo(GetProgress(pointer.Position) - dragOffset);
    }

    /// <summary>Runs when the player moves the knob.</summary>
    /// <param name="progress">New position: 0 and 1 are the ends of the track. The value is beyond them if the player drags the knob too far.</param>
    private protected abstract void MoveTo(float progress);

    private protected virtual void Show()
    {
        if (!Knob.Exists()) return;
        var (min, max) = (Knob.AnchorMin, Knob.AnchorMax);
        min[Axis] = Progress * (1 - KnobLength);
        max[Axis] = min[Axis] + KnobLength;
        (Knob.AnchorMin, Knob.AnchorMax) = (min, max);
    }

    float GetProgress(Vector2 pixel)
    {
        var track = Knob.OrNull()?.Parent as RectTransform ?? Rect;
        if (KnobLength >= 1 || track.ScreenToLocal(pixel, Canvas.Above(Rect)?.ViewCamera) is not { } point) return Progress;
        return ((point - track.Rect.Min)[Axis] / track.Size[Axis] - KnobLength / 2) / (1 - KnobLength);
    }
}
