namespace Kelto.BattleScene;

/// <summary>
/// A change that a status effect makes to the calculations for one unit until the end of the turn. The command decides what the two numbers mean.
/// </summary>
/// <param name="clone">The status effect that causes the change.</param>
public sealed record AttributeUtility(Utility? clone, int battleID, UtilityCommand command, float percent = 0, float fixedValue = 0);
