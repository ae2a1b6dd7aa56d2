namespace Kelto.Editors;

/// <summary>A test panel that stays open in all scenes of the running game. If the game is not running yet, the panel starts it.</summary>
public sealed class TrialPanel : Component
{
    protected override void OnCreated() => Object.KeepAcrossScenes();

    protected override void OnStarted()
    {
        if (!GameManager.isValid()) Engine.Scenes.Open("LoginScene").Forget();
    }
}
