namespace Kelto.BattleScene;

/// <summary>What an effect changes about the hits of one unit until the turn is over. What the two numbers mean is a matter of the command.</summary>
/// <param name="clone">The effect that it comes from.</param>
public sealed record AttributeUtility(Utility? clone, int battleID, UtilityCommand command, float percent = 0, float fixedValue = 0);
