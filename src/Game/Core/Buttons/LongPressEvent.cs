namespace Kelto;

/// <summary>Does something when it is held for a while, both as authored.</summary>
public sealed class LongPressEvent : ButtonEvent
{
    [Authored] public Action? onLongClick;
    [Authored] public float HoldTime;

    protected override void OnCreated() => SetPressEvent(null, () => onLongClick?.Invoke(), HoldTime);
}
