namespace Kelto.DormScene;

/// <summary>Sets the dormitory up.</summary>
[Unbuilt]
public sealed class DormManager : GameSceneManager<DormManager>
{
    public Task AfterLoadScene() => Task.CompletedTask;
}
