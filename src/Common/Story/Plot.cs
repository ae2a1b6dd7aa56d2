namespace Kelto.Networking;

/// <summary>Progress of the player in a story.</summary>
public class Plot
{
    public int PresetID;
    public bool IsUnlock, IsFinished;

    /// <summary>Number of parts that the player has seen.</summary>
    public byte WatchedChildPlot;

    /// <summary>Counters for the conditions that unlock the story.</summary>
    public byte StageCount;
    public double DormDuration;
    public DateTime UpdateTime;
}
