namespace Kelto;

/// <summary>The loading screen for scenes and downloads, with slides and a progress bar.</summary>
public sealed class LoadUI_FullScreen : Component
{
    const float FadeSeconds = 0.1f;

    [Authored] public Image m_loadSlider = null!;

    /// <summary>
    /// Text that explains a long loading time. It is visible while some content files do not exist yet, because the first start creates them.
    /// </summary>
    [Authored] public Text m_bakingNote = null!;

    public bool IsClosed => Get<Curtain>()!.IsClosed;

    Group m_canvasGroup => field ??= Get<Group>()!;

    /// <summary>Shows the loading screen. If it is just fading out, the fade-out is stopped.</summary>
    public void Open()
    {
        Tweens.Stop(m_canvasGroup);
        SetBar(0);
        m_bakingNote.Object.ActiveSelf = !Content.Catalog.IsComplete;
        if (!Object.ActiveSelf) m_canvasGroup.Alpha = 0;
        Object.ActiveSelf = true;
        GameTime.SetTimeScale(1);
        m_canvasGroup.FadeTo(1, FadeSeconds);
    }

    public void Close() => m_canvasGroup.FadeTo(0, FadeSeconds).Then(() => Object.ActiveSelf = false);

    /// <summary>Moves the progress bar to a value from 0 to 1. The bar moves faster near the end.</summary>
    public void SetSliderValue(float value)
    {
        if (value >= 0.98f) SetBar(1);
        else m_loadSlider.FillTo(value, value >= 0.95f ? 0.1f : 0.3f);
    }

    /// <summary>Moves the progress bar while a scene is being set up. The scene files are already loaded then, so the bar does not begin at 0.</summary>
    /// <param name="progress">Progress of the setup, as a fraction (0 to 1).</param>
    public static void ShowSetUpProgress(float progress)
        => LoadUI.GetInstance()?.loadingPanel_FullScreen.SetSliderValue(float.Lerp(SceneGroups.SceneLoadFraction, 1, progress));

    void SetBar(float value)
    {
        Tweens.Stop(m_loadSlider);
        m_loadSlider.FillAmount = value;
    }
}
