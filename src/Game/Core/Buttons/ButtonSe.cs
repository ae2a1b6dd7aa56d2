namespace Kelto;

/// <summary>Plays a sound when the control on its object is tapped. A disabled control has no sound.</summary>
public sealed class ButtonSe : Component, IPointerClick
{
    [Authored] public AudioClip? audioClip;

    Control? selectable;

    public void OnPointerClick(PointerEvent pointer) => PlayeSe();

    public void PlayeSe()
    {
        selectable ??= Get<Control>();
        if (selectable is { Interactable: true }) AudioController.Instance?.PlayFeedback(audioClip);
    }

    public void SetAudilClip(AudioClip? i_audioClip) => audioClip = i_audioClip;
}
