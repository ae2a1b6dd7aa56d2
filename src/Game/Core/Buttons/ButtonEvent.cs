namespace Kelto;

/// <summary>
/// Distinguishes a tap from a long press. The long-press action runs while the button is still pressed. If the pointer leaves the button, the press is ignored.
/// </summary>
public class ButtonEvent : Component, IPointerDown, IPointerUp, IPointerClick, IPointerExit
{
    Action? OnClickEvent, OnPressEvent;
    float PressWaitTime = 1;
    float m_deltaTime;
    PointerEvent? press;

    /// <summary>Whether the last press was a long one.</summary>
    protected bool IsLong { get; private set; }

    public void SetPressEvent(Action? i_onClickEvent, Action? i_onPressEvent, float i_pressWaitTime = 1)
        => (OnClickEvent, OnPressEvent, PressWaitTime) = (i_onClickEvent, i_onPressEvent, i_pressWaitTime);

    public virtual void Reset() => press = null;

    public void OnPointerDown(PointerEvent pointer) => (press, IsLong, m_deltaTime) = (pointer, false, 0);

    /// <summary>Ignores the press if the player is dragging, because this scrolls the list that contains the button.</summary>
    public void OnPointerUp(PointerEvent pointer)
    {
        if (pointer.IsDragging) press = null;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (press is null) return;
        press = null;
        OnClickEvent?.Invoke();
    }

    public void OnPointerExit(PointerEvent pointer) => Reset();

    protected override void OnUpdate()
    {
        if (press is null || (m_deltaTime += Clock.Delta) < PressWaitTime) return;
        press.IsHandled = true;
        (press, IsLong) = (null, true);
        OnPressEvent?.Invoke();
    }

    protected override void OnDisabled() => Reset();
}
