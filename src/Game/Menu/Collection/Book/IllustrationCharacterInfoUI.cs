namespace Kelto.MainScene;

/// <summary>What the book tells of one companion or foe.</summary>
[Unbuilt]
public sealed class IllustrationCharacterInfoUI : Component
{
    public Task Init() => Task.CompletedTask;

    public void ShowUI(int setPresetID, bool isSB) => Object.ActiveSelf = true;

    public void HideUI() => Object.ActiveSelf = false;

    public Task PreviewSkin(SkinPreset preset) => Task.CompletedTask;

    public void SetCGModelBack()
    {
    }
}
