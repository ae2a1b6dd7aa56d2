namespace Kelto.BattleScene;

/// <summary>A change to the damage calculation for one unit, for example 20 % more attack. It lasts until the end of the turn.</summary>
/// <param name="clone">The status effect that causes the change; null if a skill causes it.</param>
/// <param name="command">The value that changes.</param>
/// <param name="percent">
/// Size of the change as a fraction: 0.2 means 20 %. It depends on the command whether the value is multiplied by this fraction or raised by it.
/// </param>
public sealed record AttributeUtility(Utility? clone, int battleID, UtilityCommand command, float percent = 0, float fixedValue = 0);
