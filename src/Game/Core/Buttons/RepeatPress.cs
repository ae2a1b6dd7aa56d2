namespace Kelto;

/// <summary>
/// Repeats the click of the button on the same object while the player holds it. The clicks become faster after 1 second and after 4 seconds.
/// </summary>
public sealed class RepeatPress : Component, IPointerDown, IPointerUp
{
    const float SlowInterval = 0.5f, QuickInterval = 0.1f, FastInterval = 0.03f, SecondsUntilQuick = 1, SecondsUntilFast = 4;

    PointerEvent? press;
    float heldSeconds, secondsUntilNext;

    float CurrentInterval => heldSeconds < SecondsUntilQuick ? SlowInterval : heldSeconds < SecondsUntilFast ? QuickInterval : FastInterval;

    public void OnPointerDown(PointerEvent pointer) => (press, heldSeconds, secondsUntilNext) = (pointer, 0, SlowInterval);

    public void OnPointerUp(PointerEvent pointer) => press = null;

    protected override void OnUpdate()
    {
        if (press is null) return;
        heldSeconds += Clock.UnscaledDelta;
        secondsUntilNext -= Clock.UnscaledDelta;
        for (var button = Get<Button>()!; secondsUntilNext <= 0 && button.Interactable; secondsUntilNext += CurrentInterval)
        {
            press.IsHandled = true;
            button.Click();
        }
    }

    protected override void OnDisabled() => press = null;
}
