namespace Kelto;

/// <summary>Whom a unit without orders attacks.</summary>
public enum AiStrategy
{
    FiveElementCounter, ClosestInDistance, LowestHp, LowestCombatValue, HighestCombatValue,
}
