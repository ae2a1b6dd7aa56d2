namespace Kelto;

/// <summary>By what a battle is won.</summary>
public enum VictoryType { Extermination, Perseverance, SlaySomeone }

/// <summary>By what a battle is lost.</summary>
public enum DefeatType { Extermination, Overconsumption, SomeoneSlain }

/// <summary>Decides whether a battle is over, by what counts as its end. A kind of end that has no test never comes.</summary>
public sealed class GameOverHandler(CharacterSystem characters)
{
    public VictoryType victoryType { get; private set; }

    public DefeatType defeatType { get; private set; }

    /// <param name="VictoryTypeData">The name of the kind; without one, a side has lost when nobody of it is left.</param>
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
