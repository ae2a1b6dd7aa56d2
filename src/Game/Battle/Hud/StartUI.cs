namespace Kelto.BattleScene;

/// <summary>Shows the banner at the start of a battle and of each wave, and the black overlay between two waves.</summary>
public sealed class StartUI : BattlePanel
{
    const float FadeSeconds = 1;

    StartBanner startSpine = null!;
    SceneObject wave = null!;
    Text textWave = null!;
    Image imgBlack = null!;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        startSpine = rootUI!.Child("StartSpine")!.Get<StartBanner>()!;
        wave = rootUI.Child("StartSpine/Wave")!;
        imgBlack = rootUI.Child("BlackOut")!.Get<Image>()!;
        textWave = wave.GetBelow<Text>()!;
    }

    public void SetWaveText(string _text) => textWave.Value = _text;

    public void SetWaveTextVisibility(bool _isVisible) => wave.ActiveSelf = _isVisible;

    /// <summary>Shows the banner with the number of the wave. To hide the number, call <see cref="SetWaveTextVisibility"/> afterwards.</summary>
    public void ShowStartSpine()
    {
        startSpine.Play();
        SetWaveTextVisibility(true);
    }

    public bool IsBannerVisible => startSpine.Object.ActiveInHierarchy;

    /// <summary>Returns how long the banner stays on the screen before it may fade out, in seconds.</summary>
    public float GetStartSpineTime() => startSpine.Length;

    /// <summary>Fades the banner out. The battle continues during the animation.</summary>
    public void Leave() => startSpine.Leave();

    /// <summary>Removes the black overlay slowly, so that the battlefield becomes visible.</summary>
    public void FadeIn(Action? onComplete) => FadeIn(1, 0, FadeSeconds, onComplete);

    /// <summary>Fades the black overlay from one opacity to another, and then removes it.</summary>
    /// <param name="i_from">Opacity at the start, as a fraction (0 to 1).</param>
    /// <param name="i_to">Opacity at the end, as a fraction (0 to 1).</param>
    /// <param name="i_duration">Duration in seconds.</param>
    public void FadeIn(float i_from, float i_to, float i_duration, Action? onComplete) => Fade(i_from, i_to, i_duration, () =>
    {
        imgBlack.Object.ActiveSelf = false;
        onComplete?.Invoke();
    });

    /// <summary>Covers the screen with a black overlay. It stays until the caller removes it with <see cref="FadeIn(Action?)"/>.</summary>
    public void FadeOut(Action? onComplete) => FadeOut(0, 1, FadeSeconds, onComplete);

    /// <summary>Fades a black overlay in from one opacity to another. It stays until the caller removes it with <see cref="FadeIn(Action?)"/>.</summary>
    /// <param name="i_from">Opacity at the start, as a fraction (0 to 1).</param>
    /// <param name="i_to">Opacity at the end, as a fraction (0 to 1).</param>
    /// <param name="i_duration">Duration in seconds.</param>
    public void FadeOut(float i_from, float i_to, float i_duration, Action? onComplete) => Fade(i_from, i_to, i_duration, onComplete);

    void Fade(float from, float to, float seconds, Action? onComplete)
    {
        Tweens.Stop(imgBlack);
        imgBlack.Object.ActiveSelf = true;
        imgBlack.Alpha = from;
        imgBlack.FadeTo(to, seconds).Then(() => onComplete?.Invoke());
    }
}
