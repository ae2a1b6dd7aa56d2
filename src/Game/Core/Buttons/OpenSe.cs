namespace Kelto;

/// <summary>Plays a sound when its window or screen opens. While the loading screen is still visible, the sound waits.</summary>
public sealed class OpenSe : Component
{
    [Authored] public AudioClip? audioClip;

    bool isDue;

    protected override void OnEnabled()
    {
        isDue = true;
        PlayWhenVisible();
    }

    protected override void OnUpdate() => PlayWhenVisible();

    protected override void OnDisabled() => isDue = false;

    void PlayWhenVisible()
    {
        if (!isDue || LoadUI.HidesScreen) return;
        isDue = false;
        AudioController.Instance?.PlayFeedback(audioClip);
    }
}
