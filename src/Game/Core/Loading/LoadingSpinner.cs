namespace Kelto;

/// <summary>
/// A rotating loading animation. It appears after 0.8 seconds, so that it is not visible during short loads. It uses real time, not game time.
/// </summary>
public sealed class LoadingSpinner : Component
{
    const float HiddenSeconds = 0.8f, FadeSeconds = 0.25f, DegreesPerSecond = 200;

    [Authored] public Group group = null!;
    [Authored] public RectTransform ring = null!;

    float start;

    protected override void OnEnabled()
    {
        start = Clock.UnscaledTime;
        group.Alpha = 0;
    }

    protected override void OnUpdate()
    {
        var age = Clock.UnscaledTime - start;
        group.Alpha = (age - HiddenSeconds) / FadeSeconds;
        ring.LocalAngles = new Vector3(0, 0, -age * DegreesPerSecond);
    }
}
