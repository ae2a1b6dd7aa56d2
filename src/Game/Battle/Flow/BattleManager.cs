using Kelto.BattleScene;

namespace Kelto;

/// <summary>Sets a battle up and leads through it.</summary>
[Unbuilt]
public class BattleManager : GameSceneManager<BattleManager>
{
    /// <summary>What is fought here.</summary>
    public Fight Fight { get; } = new();

    public BattleSceneData? battleSceneData;

    public Task InitSystem() => Task.CompletedTask;
}
