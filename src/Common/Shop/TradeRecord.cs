namespace Kelto.Networking;

/// <summary>How often the player has bought a shop item.</summary>
public class TradeRecord : ModelBase
{
    public long PlayerID;
    public int PresetID, Count;
    public DateTime CreateTime, ModifyTime;
}
