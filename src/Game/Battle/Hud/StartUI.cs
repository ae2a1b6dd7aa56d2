namespace Kelto.BattleScene;

/// <summary>The sign at the start of a battle and of each wave, and the darkness between waves.</summary>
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
        (startSpine, wave, imgBlack) = (rootUI!.Child("StartSpine")!.Get<StartBanner>()!, rootUI.Child("StartSpine/Wave")!, rootUI.Child("BlackOut")!.Get<Image>()!);
        textWave = wave.GetBelow<Text>()!;
    }

    public void SetWaveText(string _text) => textWave.Value = _text;

    public void SetWaveTextVisibility(bool _isVisible) => wave.ActiveSelf = _isVisible;

    /// <summary>With it comes the number of the wave, unless that is hidden afterwards.</summary>
    public void ShowStartSpine()
    {
        startSpine.Play();
        SetWaveTextVisibility(true);
    }

    public bool IsSignSeen => startSpine.Object.ActiveInHierarchy;

    /// <summary>How long the sign is to be seen.</summary>
    public float GetStartSpineTime() => startSpine.Length;

    /// <summary>The sign clears away while the battle goes on.</summary>
    public void Leave() => startSpine.Leave();

    /// <summary>Lets the battlefield be seen again.</summary>
    public void FadeIn(Action? onComplete) => FadeIn(1, 0, FadeSeconds, onComplete);

    /// <inheritdoc cref="FadeIn(Action?)"/>
    public void FadeIn(float i_from, float i_to, float i_duration, Action? onComplete) => Fade(i_from, i_to, i_duration, () =>
    {
        imgBlack.Object.ActiveSelf = false;
        onComplete?.Invoke();
    });

    /// <summary>Darkens the screen until it is told otherwise.</summary>
    public void FadeOut(Action? onComplete) => FadeOut(0, 1, FadeSeconds, onComplete);

    /// <inheritdoc cref="FadeOut(Action?)"/>
    public void FadeOut(float i_from, float i_to, float i_duration, Action? onComplete) => Fade(i_from, i_to, i_duration, onComplete);

    void Fade(float from, float to, float seconds, Action? onComplete)
    {
        Tweens.Stop(imgBlack);
        imgBlack.Object.ActiveSelf = true;
        imgBlack.Alpha = from;
        imgBlack.FadeTo(to, seconds).Then(() => onComplete?.Invoke());
    }
}
