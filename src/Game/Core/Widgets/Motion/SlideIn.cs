namespace Kelto;

/// <summary>
/// Moves a part of a screen a short distance into its position whenever it is shown. Parts that are shown in the same frame start one after the other.
/// The object must not be in a layout, which would move it back.
/// </summary>
public sealed class SlideIn : Component
{
    const float DelaySeconds = 0.04f;

    // Maximum delay of a part, as a multiple of DelaySeconds. Without it, the last of many parts would start very late.
    const int MaxDelays = 6;

    static int frame = -1, partsInFrame;

    /// <summary>Start position relative to the final position, in UI units.</summary>
    [Authored] public Vector2 From = new(36, 0);

    [Authored] public float Seconds = 0.25f;

    /// <summary>True if the part becomes visible gradually while it moves. Set it to false if the part starts outside the screen.</summary>
    [Authored] public bool Fades = true;

    float age, progress = 1;

    static SlideIn() => Loop.Restarted += static () => frame = -1;

    Group Group => field ??= Object.GetOrAdd<Group>();

    /// <summary>Starts the animation again, for example when the part shows new content.</summary>
    public void Enter()
    {
        partsInFrame = frame == Clock.Frame ? partsInFrame + 1 : 0;
        frame = Clock.Frame;
        age = -DelaySeconds * Math.Min(partsInFrame, MaxDelays);
        SetProgress(0);
    }

    protected override void OnEnabled() => Enter();

    protected override void OnUpdate()
    {
        if (progress == 1 || LoadUI.HidesScreen) return;
        age += Clock.UnscaledDelta;
        SetProgress(Ease.OutCubic.At(Math.Clamp(age / Seconds, 0, 1)));
    }

    protected override void OnDisabled() => SetProgress(1);

    // Moves the part by the difference from its previous step, not to an absolute position. Other code can therefore also move it during the animation.
    // The progress is a fraction from 0 to 1.
    void SetProgress(float newProgress)
    {
        Object.Rect.AnchoredPosition += From * (progress - newProgress);
        progress = newProgress;
        if (Fades) Group.Alpha = progress;
    }
}
