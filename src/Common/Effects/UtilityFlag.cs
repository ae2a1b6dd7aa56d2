namespace Kelto;

/// <summary>When an effect goes before its time, and other rules of its own; each is a bit in a set.</summary>
public enum UtilityFlag
{
    Null, RemoveIfAnyAttackAfter, RemoveIfUnderAttackHit, RemoveIfUnderCriticalAttackHit, RemoveIfUnderAttackAfter,
    RemoveIfUnderAttackAfterAndLoseHP, RemoveIfTriggerTransferring, CannotRemove, UselessToBoss, UselessIfCounterAttack,
}
