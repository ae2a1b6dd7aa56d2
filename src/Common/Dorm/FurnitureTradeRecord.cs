namespace Kelto.Networking;

/// <summary>How often the player has bought an item of the furniture shop.</summary>
public class FurnitureTradeRecord : ModelBase
{
    public long PlayerID;
    public int PresetID, Count;
    public DateTime CreateTime, ModifyTime;
}
