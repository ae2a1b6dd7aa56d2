namespace Kelto;

/// <summary>What must have happened before a quest is listed.</summary>
public enum QuestUnlockType
{
    Null, QuestCompleted, TutorialCheer, TutorialFormation,
}
