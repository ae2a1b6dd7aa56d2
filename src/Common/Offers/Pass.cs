namespace Kelto.Networking;

/// <summary>Progress of the player in the pass of a season. A pass has a free reward for each level, and additional ones for players who have paid.</summary>
public class Pass : ModelBase
{
    public int PassID, Level, Exp;

    /// <summary>True if the player has paid for the additional rewards.</summary>
    public bool UnlockExtra;

    /// <summary>Highest level whose free reward the player has claimed, and highest level whose additional reward the player has claimed.</summary>
    public int NormalReceivedLevel, ExtraReceivedLevel;
}
