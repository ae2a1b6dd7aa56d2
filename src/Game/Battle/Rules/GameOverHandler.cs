namespace Kelto;

/// <summary>Condition for winning the battle.</summary>
public enum VictoryType { Extermination, Perseverance, SlaySomeone }

/// <summary>Condition for losing the battle.</summary>
public enum DefeatType { Extermination, Overconsumption, SomeoneSlain }

/// <summary>Decides whether the battle is won or lost. Only <c>Extermination</c> is supported: with any other condition, this result never occurs.</summary>
public sealed class GameOverHandler(CharacterSystem characters)
{
    public VictoryType victoryType { get; private set; }

    public DefeatType defeatType { get; private set; }

    /// <param name="VictoryTypeData">Name of a <see cref="VictoryType"/>. If it is empty or unknown, the battle is won when all enemies are dead.</param>
    public void LoadPresetData(string VictoryTypeData, string DefeatTypeData)
        => (victoryType, defeatType) = (Parser.ToEnum(VictoryTypeData, VictoryType.Extermination), Parser.ToEnum(DefeatTypeData, DefeatType.Extermination));

    public bool CheckVictory() => victoryType == VictoryType.Extermination && Extermination(Faction.Monster);

    public bool CheckDefeat() => defeatType == DefeatType.Extermination && Extermination(Faction.Sabrel);

    public bool Extermination(Faction faction) => faction switch
    {
        Faction.Monster => characters.EnemyAliveList.Count == 0,
        Faction.Sabrel => characters.SabrelAliveList.Count == 0,
        _ => false,
    };
}
