namespace Kelto.Networking;

public enum QuestState
{
    None,

    /// <summary>The reward can be claimed.</summary>
    Completed,

    /// <summary>The reward was claimed.</summary>
    Received,
}
