namespace Kelto;

/// <summary>Keeps its object when the scene ends.</summary>
public sealed class DontDestroyOnLoad : Component
{
    protected override void OnStarted() => Object.KeepAcrossScenes();
}
