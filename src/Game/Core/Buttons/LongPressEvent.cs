namespace Kelto;

/// <summary>Does something when it is held for a while.</summary>
public sealed class LongPressEvent : Component, IPointerDown, IPointerUp
{
    [Authored] public Action? onLongClick;
    [Authored] public float HoldTime;

    float PressDownTimer;
    bool PressDown;

    public void OnPointerDown(PointerEvent pointer) => PressDown = true;

    public void OnPointerUp(PointerEvent pointer) => Reset();

    public void Reset() => (PressDownTimer, PressDown) = (0, false);

    protected override void OnUpdate()
    {
        if (!PressDown || (PressDownTimer += Clock.Delta) < HoldTime) return;
        Reset();
        onLongClick?.Invoke();
    }

    protected override void OnDisabled() => Reset();
}
