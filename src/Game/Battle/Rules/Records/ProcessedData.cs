namespace Kelto.BattleScene;

/// <summary>A hit at the moment at which it is seen.</summary>
/// <param name="isMoveBackHit">She was thrown against something.</param>
public sealed record ProcessedData(
    Character underer, float damage, bool playMissAnimation = false, bool isCri = false,
    FiveElementConflict conflict = FiveElementConflict.None, CounterAttackType counterAttackType = CounterAttackType.NotSet, bool isMoveBackHit = false);
