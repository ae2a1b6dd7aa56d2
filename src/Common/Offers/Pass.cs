namespace Kelto.Networking;

/// <summary>How far the player is with the pass of the season.</summary>
public class Pass : ModelBase
{
    public int PassID, Level, Exp;

    /// <summary>Whether the better rewards were paid for.</summary>
    public bool UnlockExtra;

    /// <summary>The levels up to which the rewards were taken.</summary>
    public int NormalReceivedLevel, ExtraReceivedLevel;
}
