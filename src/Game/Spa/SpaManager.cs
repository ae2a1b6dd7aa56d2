using Kelto.MainScene;

namespace Kelto.SpaScene;

/// <summary>Sets the hot springs up.</summary>
[Unbuilt]
public sealed class SpaManager : GameSceneManager<SpaManager>
{
    /// <summary>Lets the player choose who is to rest.</summary>
    public CharacterListUIControl? characterListUIControl { get; set; }

    public Task AfterLoadScene() => Task.CompletedTask;
}
