namespace Kelto;

/// <summary>A button that the player can drag after a long press. Nothing in the game uses it.</summary>
public sealed class ButtonEvent_Drag : ButtonEvent, IDrag, IDragEnd
{
    Action<PointerEvent>? OnDragEvent, OnEndDragEvent;
    bool m_isDragging;

    public void SetDragEvent(Action<PointerEvent>? i_onDragEvent, Action<PointerEvent>? i_onEndDragEvent)
        => (OnDragEvent, OnEndDragEvent) = (i_onDragEvent, i_onEndDragEvent);

    public override void Reset()
    {
        base.Reset();
        m_isDragging = false;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!IsLong) return;
        if (m_isDragging) OnDragEvent?.Invoke(pointer);
        m_isDragging = true;
    }

    public void OnDragEnd(PointerEvent pointer)
    {
        if (!m_isDragging) return;
        m_isDragging = false;
        OnEndDragEvent?.Invoke(pointer);
    }
}
