namespace Kelto.MainScene;

/// <summary>A voice line in the list of a companion's voice lines. It shows the occasion on which the companion says it.</summary>
public sealed class IllustrationInfoVoiceUI : Component
{
    [Authored] public Button mainButton = null!;
    [Authored] public Text typeText = null!, lockText = null!;
    [Authored] public SceneObject lockGO = null!, imagePlayGO = null!, imagePlayingGO = null!;

    public void SetupUI(string talkTypeTxt, string lockTxt, bool bLocked, bool isPlaying, Action playAction)
    {
        (typeText.Value, lockText.Value) = (talkTypeTxt, lockTxt);
        (mainButton.Interactable, mainButton.Clicked) = (!bLocked, playAction);
        lockGO.ActiveSelf = bLocked;
        SetAsPlaying(isPlaying);
    }

    public void SetAsPlaying(bool isPlaying) => (imagePlayGO.ActiveSelf, imagePlayingGO.ActiveSelf) = (!isPlaying && !lockGO.ActiveSelf, isPlaying);
}
