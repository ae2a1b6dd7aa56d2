namespace Kelto;

/// <summary>
/// Repeats the click of the button on the same object while the player holds it. The clicks become faster after 1 second and after 4 seconds.
/// </summary>
public sealed class RepeatPress : Component, IPointerDown, IPointerUp
{
    const float SlowWait = 0.5f, QuickWait = 0.1f, FastWait = 0.03f, SecondsUntilQuick = 1, SecondsUntilFast = 4;

    PointerEvent? press;
    float held, untilNext;

    float WaitNow => held < SecondsUntilQuick ? SlowWait : held < SecondsUntilFast ? QuickWait : FastWait;

    public void OnPointerDown(PointerEvent pointer) => (press, held, untilNext) = (pointer, 0, SlowWait);

    public void OnPointerUp(PointerEvent pointer) => press = null;

    protected override void OnUpdate()
    {
        if (press is null) return;
        held += Clock.UnscaledDelta;
        untilNext -= Clock.UnscaledDelta;
        for (var button = Get<Button>()!; untilNext <= 0 && button.Interactable; untilNext += WaitNow)
        {
            press.IsHandled = true;
            button.Click();
        }
    }

    protected override void OnDisabled() => press = null;
}
