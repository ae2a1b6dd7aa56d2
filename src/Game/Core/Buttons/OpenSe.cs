namespace Kelto;

/// <summary>The sound of a window or a screen that opens, heard as soon as it can be seen.</summary>
public sealed class OpenSe : Component
{
    [Authored] public AudioClip? audioClip;

    bool isDue;

    protected override void OnEnabled()
    {
        isDue = true;
        PlayWhenSeen();
    }

    protected override void OnUpdate() => PlayWhenSeen();

    protected override void OnDisabled() => isDue = false;

    void PlayWhenSeen()
    {
        if (!isDue || LoadUI.HidesScreen) return;
        isDue = false;
        AudioController.Instance?.PlayFeedback(audioClip);
    }
}
