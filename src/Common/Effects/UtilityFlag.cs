namespace Kelto;

/// <summary>When an effect ends early, and other special rules. Each value is the number of a bit.</summary>
public enum UtilityFlag
{
    Null, RemoveIfAnyAttackAfter, RemoveIfUnderAttackHit, RemoveIfUnderCriticalAttackHit, RemoveIfUnderAttackAfter,
    RemoveIfUnderAttackAfterAndLoseHP, RemoveIfTriggerTransferring, CannotRemove, UselessToBoss, UselessIfCounterAttack,
}
