namespace Kelto.BattleScene;

/// <summary>Counts events in a battle, over all its waves. The numbers are reported to the server.</summary>
public sealed class BattleStatisticsSystem : IGameSystem
{
    /// <summary>Number of turns that have started.</summary>
    public int CurrentRound { get; private set; }

    /// <summary>Number of defeated enemies.</summary>
    public int KillCount { get; private set; }

    public int FormationCount3 { get; private set; }

    public int FormationCount4 { get; private set; }

    public int FormationCount5 { get; private set; }

    public bool HasMadeFormation => FormationCount3 + FormationCount4 + FormationCount5 > 0;

    /// <summary>Number of attacks before which the player has tapped weak points (acupoints) of the target.</summary>
    public int AcupointCount { get; private set; }

    /// <summary>
    /// How often the player has used each cheer, a skill that a team can use in addition to those of its units. The key is the ID of the cheer.
    /// </summary>
    public Dictionary<int, int> CheerUpSkillDict { get; } = [];

    public void AddRound(int iRound) => CurrentRound += Math.Max(0, iRound);

    public void AddKill(int iKill) => KillCount += Math.Max(0, iKill);

    public void AddFormationCount3() => FormationCount3++;

    public void AddFormationCount4() => FormationCount4++;

    public void AddFormationCount5() => FormationCount5++;

    public void AddAcupoint() => AcupointCount++;

    public void AddCheerUpSkill(int cheerUpSkillID) => CheerUpSkillDict[cheerUpSkillID] = CheerUpSkillDict.GetValueOrDefault(cheerUpSkillID) + 1;
}
