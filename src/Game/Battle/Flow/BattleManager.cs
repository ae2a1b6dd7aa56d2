using Kelto.BattleScene;

namespace Kelto;

/// <summary>Sets a battle up and leads through it.</summary>
[Unbuilt]
public class BattleManager : GameSceneManager<BattleManager>
{
    /// <summary>Whose turn it is.</summary>
    public Character? nowActionCharacter;

    public BattleSceneData? battleSceneData;

    public Task InitSystem() => Task.CompletedTask;
}
