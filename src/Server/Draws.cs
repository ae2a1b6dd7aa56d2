namespace Server;

/// <summary>What a player has drawn from one kind of draw.</summary>
public sealed class Draws
{
    /// <summary>The player exchanges points for goods until the month ends. Then the points expire.</summary>
    public int Points;

    /// <summary>Today's draws that were free, and the one for paid crystals.</summary>
    public int Free, Paid;
}
