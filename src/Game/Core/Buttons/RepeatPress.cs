namespace Kelto;

/// <summary>Lets the button on the same object act again and again while it is held, ever faster.</summary>
public sealed class RepeatPress : Component, IPointerDown, IPointerUp
{
    const float FirstWait = 0.4f, SlowWait = 0.12f, FastWait = 0.03f, SecondsUntilFast = 1.5f;

    float held, untilNext;
    bool isHeld;

    public void OnPointerDown(PointerEvent pointer) => (isHeld, held, untilNext) = (true, 0, FirstWait);

    public void OnPointerUp(PointerEvent pointer) => isHeld = false;

    protected override void OnUpdate()
    {
        if (!isHeld) return;
        held += Clock.UnscaledDelta;
        untilNext -= Clock.UnscaledDelta;
        for (var button = Get<Button>()!; untilNext <= 0 && button.Interactable; untilNext += float.Lerp(SlowWait, FastWait, Math.Clamp((held - FirstWait) / SecondsUntilFast, 0, 1)))
            button.Clicked?.Invoke();
    }

    protected override void OnDisabled() => isHeld = false;
}
