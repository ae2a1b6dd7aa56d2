namespace Kelto;

/// <summary>Tells a tap from a long press, which acts while the finger is still down. A press that leaves the button does nothing.</summary>
public class ButtonEvent : Component, IPointerDown, IPointerUp, IPointerClick, IPointerExit
{
    Action? OnClickEvent, OnPressEvent;
    float PressWaitTime = 1;
    float m_deltaTime;
    PointerEvent? press;

    /// <summary>Whether the last press has become long.</summary>
    protected bool IsLong { get; private set; }

    public void SetPressEvent(Action? i_onClickEvent, Action? i_onPressEvent, float i_pressWaitTime = 1)
        => (OnClickEvent, OnPressEvent, PressWaitTime) = (i_onClickEvent, i_onPressEvent, i_pressWaitTime);

    public virtual void Reset() => press = null;

    public void OnPointerDown(PointerEvent pointer) => (press, IsLong, m_deltaTime) = (pointer, false, 0);

    /// <summary>The list in which the button stands is being scrolled.</summary>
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
