namespace Kelto.Editors;

/// <summary>Something to try out in the running game: it lies over all its scenes, and starts the game where it was opened by itself.</summary>
public sealed class TrialPanel : Component
{
    protected override void OnCreated() => Object.KeepAcrossScenes();

    protected override void OnStarted()
    {
        if (!GameManager.isValid()) Engine.Scenes.Open("LoginScene").Forget();
    }
}
