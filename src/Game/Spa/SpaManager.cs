namespace Kelto.SpaScene;

/// <summary>Sets the hot springs up.</summary>
[Unbuilt]
public sealed class SpaManager : GameSceneManager<SpaManager>
{
    public Task AfterLoadScene() => Task.CompletedTask;
}
