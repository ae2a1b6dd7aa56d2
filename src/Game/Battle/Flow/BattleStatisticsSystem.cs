/*
 * Keeps public counters and a dictionary of counts; Initialize completes at once, and Release
 * leaves the counts unchanged.
 */
namespace Kelto.BattleScene;

/// <summary>Counts what happens in a battle.</summary>
[Unbuilt]
public class BattleStatisticsSystem : IGameSystem
{
    public int FormationCount3, FormationCount4, FormationCount5, AcupointCount;

    public Dictionary<int, int> CheerUpSkillDict { get; } = [];

    public Task Initialize() => Task.CompletedTask;

    public void Release()
    {
    }
}
