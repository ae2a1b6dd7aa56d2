namespace Kelto;

/// <summary>Keeps its object when another scene is loaded. Nothing in the game uses it.</summary>
public sealed class DontDestroyOnLoad : Component
{
    protected override void OnStarted() => Object.KeepAcrossScenes();
}
