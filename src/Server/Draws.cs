namespace Server;

/// <summary>How often a player has used one kind of draw in the workshop, and the points that the player has received for it.</summary>
public sealed class Draws
{
    /// <summary>Points that the player can exchange for the shop items of this draw. They expire at the end of the month.</summary>
    public int Points;

    /// <summary>Number of free draws that the player has used today, and number of cheap draws with paid crystals.</summary>
    public int Free, Paid;
}
