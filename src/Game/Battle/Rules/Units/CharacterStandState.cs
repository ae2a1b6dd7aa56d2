namespace Kelto;

/// <summary>The status effect that a unit's idle animation shows.</summary>
public enum CharacterStandState
{
    NORMAL, BLEEDING, POISONING, BURNING, SLEEPING, PARALYSIS, FREEZING, CHARM, CONFUSION, FEAR, ANGER, FRUSTRATION,
}
