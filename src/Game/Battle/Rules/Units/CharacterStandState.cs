namespace Kelto;

/// <summary>What somebody suffers from while she stands and waits.</summary>
public enum CharacterStandState
{
    NORMAL, BLEEDING, POISONING, BURNING, SLEEPING, PARALYSIS, FREEZING, CHARM, CONFUSION, FEAR, ANGER, FRUSTRATION,
}
