namespace Kelto.Networking;

public enum QuestState
{
    None,

    /// <summary>Its reward waits.</summary>
    Completed,

    /// <summary>Its reward was taken.</summary>
    Received,
}
