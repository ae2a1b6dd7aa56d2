namespace Kelto;

/// <summary>Which target a unit prefers when it fights automatically.</summary>
public enum AiStrategy
{
    FiveElementCounter, ClosestInDistance, LowestHp, LowestCombatValue, HighestCombatValue,
}
