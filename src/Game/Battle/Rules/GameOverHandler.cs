namespace Kelto;

/// <summary>Condition for winning the battle. Only <c>Extermination</c> is supported: all enemies must be dead.</summary>
public enum VictoryType { Extermination, Perseverance, SlaySomeone }

/// <summary>Condition for losing the battle. Only <c>Extermination</c> is supported: all of the player's units must be dead.</summary>
public enum DefeatType { Extermination, Overconsumption, SomeoneSlain }

/// <summary>
/// Decides whether the battle is won or lost. Only the condition <c>Extermination</c> is supported: a side loses when all of its units are dead. With another
/// <see cref="VictoryType"/>, the battle is never won; with another <see cref="DefeatType"/>, it is never lost.
/// </summary>
public sealed class GameOverHandler(CharacterSystem characters)
{
    public VictoryType victoryType { get; private set; }

    public DefeatType defeatType { get; private set; }

    /// <summary>Sets both conditions. An empty or unknown name counts as <c>Extermination</c>.</summary>
    /// <param name="VictoryTypeData">Name of a <see cref="VictoryType"/>.</param>
    /// <param name="DefeatTypeData">Name of a <see cref="DefeatType"/>.</param>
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
