namespace Kelto;

/// <summary>Special rules for an effect, for example when it ends early. An effect can have several: each value is the position of a bit.</summary>
public enum UtilityFlag
{
    Null, RemoveIfAnyAttackAfter, RemoveIfUnderAttackHit, RemoveIfUnderCriticalAttackHit, RemoveIfUnderAttackAfter,
    RemoveIfUnderAttackAfterAndLoseHP, RemoveIfTriggerTransferring, CannotRemove, UselessToBoss, UselessIfCounterAttack,
}
