namespace Kelto;

/// <summary>Runs an action after a long press. The template sets the action and the duration of the press in seconds. Nothing in the game uses it.</summary>
public sealed class LongPressEvent : ButtonEvent
{
    [Authored] public Action? onLongClick;
    [Authored] public float HoldTime;

    protected override void OnCreated() => SetPressEvent(null, () => onLongClick?.Invoke(), HoldTime);
}
