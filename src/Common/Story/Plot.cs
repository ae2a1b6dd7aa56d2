namespace Kelto.Networking;

/// <summary>How far the player is with a story.</summary>
public class Plot
{
    public int PresetID;
    public bool IsUnlock, IsFinished;

    /// <summary>How many of its talks were heard.</summary>
    public byte WatchedChildPlot;

    /// <summary>What counts toward its unlocking.</summary>
    public byte StageCount;
    public double DormDuration;
    public DateTime UpdateTime;
}
