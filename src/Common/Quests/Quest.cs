namespace Kelto.Networking;

/// <summary>Progress of the player in a quest.</summary>
public class Quest
{
    public int PresetID, CompleteCount;
    public QuestState State;
    public DateTime UpdateTime;
}
