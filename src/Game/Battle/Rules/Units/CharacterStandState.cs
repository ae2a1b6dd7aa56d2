namespace Kelto;

/// <summary>The status effect from which a waiting unit suffers.</summary>
public enum CharacterStandState
{
    NORMAL, BLEEDING, POISONING, BURNING, SLEEPING, PARALYSIS, FREEZING, CHARM, CONFUSION, FEAR, ANGER, FRUSTRATION,
}
