using Kelto.MainScene;

namespace Kelto.DormScene;

/// <summary>Sets the dormitory up.</summary>
[Unbuilt]
public sealed class DormManager : GameSceneManager<DormManager>
{
    /// <summary>Lets the player choose who is to live in a room.</summary>
    public CharacterListUIControl? characterListUI { get; set; }

    public Task AfterLoadScene() => Task.CompletedTask;
}
