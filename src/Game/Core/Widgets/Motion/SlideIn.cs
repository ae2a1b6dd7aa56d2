namespace Kelto;

/// <summary>
/// Lets a part of a screen come in from a little way off whenever it is shown. Parts that are shown together follow one another.
/// A layout must not arrange it.
/// </summary>
public sealed class SlideIn : Component
{
    const float SecondsApart = 0.04f;

    // Nobody waits for the last of many.
    const int MostInLine = 6;

    static int frame = -1, partsInFrame;

    /// <summary>Where it begins, seen from its place.</summary>
    [Authored] public Vector2 From = new(36, 0);

    [Authored] public float Seconds = 0.25f;

    /// <summary>What lies over a lively scene and comes from beyond the edge is solid at once.</summary>
    [Authored] public bool Fades = true;

    float age, share = 1;

    static SlideIn() => Loop.Restarted += static () => frame = -1;

    Group Group => field ??= Object.GetOrAdd<Group>();

    /// <summary>Lets it come in once more, for what shows something new in the same place.</summary>
    public void Enter()
    {
        partsInFrame = frame == Clock.Frame ? partsInFrame + 1 : 0;
        frame = Clock.Frame;
        age = -SecondsApart * Math.Min(partsInFrame, MostInLine);
        GoTo(0);
    }

    protected override void OnEnabled() => Enter();

    protected override void OnUpdate()
    {
        if (share == 1 || LoadUI.HidesScreen) return;
        age += Clock.UnscaledDelta;
        GoTo(Ease.OutCubic.At(Math.Clamp(age / Seconds, 0, 1)));
    }

    protected override void OnDisabled() => GoTo(1);

    // Whoever moves it meanwhile is not undone.
    void GoTo(float newShare)
    {
        Object.Rect.AnchoredPosition += From * (share - newShare);
        share = newShare;
        if (Fades) Group.Alpha = share;
    }
}
