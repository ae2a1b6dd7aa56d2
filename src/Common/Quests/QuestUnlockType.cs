namespace Kelto;

/// <summary>What the player must have done before a quest appears.</summary>
public enum QuestUnlockType
{
    Null, QuestCompleted, TutorialCheer, TutorialFormation,
}
