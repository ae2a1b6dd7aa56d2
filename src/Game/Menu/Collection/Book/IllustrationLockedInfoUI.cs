namespace Kelto.MainScene;

/// <summary>Tells what a story waits for.</summary>
[Unbuilt]
public sealed class IllustrationLockedInfoUI : Component
{
    public void ShowUI(PlotPreset preset) => Object.ActiveSelf = true;

    public void HideUI() => Object.ActiveSelf = false;
}
