namespace Kelto;

/// <summary>The status effect that is visible in the pose of a waiting unit. Nothing in the game uses it.</summary>
public enum CharacterStandState
{
    NORMAL, BLEEDING, POISONING, BURNING, SLEEPING, PARALYSIS, FREEZING, CHARM, CONFUSION, FEAR, ANGER, FRUSTRATION,
}
