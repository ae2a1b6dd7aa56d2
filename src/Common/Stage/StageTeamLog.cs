namespace Kelto.Networking;

/// <summary>
/// The best and the latest team with which the player has cleared a stage. The best team is the one with the lowest combat value, because this value is enough
/// to repeat the stage without a battle.
/// </summary>
public class StageTeamLog
{
    public long ID, PlayerID;
    public int StageID;

    /// <summary>Table IDs of the five units, their combat value, and their fatigue after the battle.</summary>
    public int BestID1, BestID2, BestID3, BestID4, BestID5;
    public long BestPower;
    public int BestFatigue;
    public int LastID1, LastID2, LastID3, LastID4, LastID5;
    public long LastPower;
    public int LastFatigue;

    /// <summary>True if the player has opened the record since its last change.</summary>
    public bool state;
}
