namespace Kelto.Networking;

/// <summary>How far the player is with a quest.</summary>
public class Quest
{
    public int PresetID, CompleteCount;
    public QuestState State;
    public DateTime UpdateTime;
}
