namespace Kelto.BattleScene;

/// <summary>A hit or a loss of health. It is reported at the time when the animation shows it.</summary>
/// <param name="isMoveBackHit">True for the damage from a collision during a knockback.</param>
public sealed record ProcessedData(
    Character underer, float damage, bool playMissAnimation = false, bool isCri = false,
    FiveElementConflict conflict = FiveElementConflict.None, CounterAttackType counterAttackType = CounterAttackType.NotSet, bool isMoveBackHit = false);
