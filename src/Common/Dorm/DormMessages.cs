namespace Kelto.Networking;

/// <summary>
/// Changes the names of rooms and selects the default room. The client sends this message as a request, and the server returns the same message as its
/// response.
/// </summary>
public class SaveDormInfoMessage
{
    public int DefaultDormID;
    public Dictionary<int, string> DormNameDict = [];
}

public class SaveDormCharacterReq
{
    /// <summary>IDs of the units in each room, by the ID of the room.</summary>
    public Dictionary<int, List<long>> CharacterDict = [];
}

public class SaveDormCharacterRes : SnapshotMessage
{
    public Dictionary<int, List<long>> CharacterDict = [];
    public List<long> DormUsedSBs = [];
}

public class SaveDormitoryReq
{
    public int DefaultDormID;
    public Dictionary<int, string> DormNameDict = [];
    public Dictionary<int, List<long>> CharacterDict = [];
}

public class SaveDormitoryRes : SnapshotMessage
{
    public List<long> DormUsedSBs = [];
}

public class SaveDormPlacementReq
{
    public int DormID, MatFloor, MatWall, MatBkG, Corridor;
    public int[] DeleteList = [];
    public FurnitureSetting[] NewList = [], ChangeList = [];
}

public class SaveDormPlacementRes
{
    public int Gorgeous;

    /// <summary>The new furniture, with the IDs that the server has assigned.</summary>
    public FurnitureSetting[] NewList = [];
}

public class BuyFurnitureReq
{
    /// <summary>ID of the furniture, in spite of the name. Only <see cref="BuyFurnituresReq"/> has IDs of shop items.</summary>
    public int FurnitureShopID;
    public byte Quantity;
}

public class BuyFurnitureRes : SnapshotMessage
{
    public Furniture Furniture = new();
}

public class BuyFurnituresReq
{
    /// <summary>How many of each shop item the player buys, by the ID of the item.</summary>
    public Dictionary<int, byte> BuyDict = [];
}

public class BuyFurnituresRes : SnapshotMessage
{
    public List<Furniture> FurnitureList = [];
}

public class BuyDormReq;

public class BuyDormRes : SnapshotMessage
{
    public CustomDorm NewDorm = new();
}

public class SendGiftReq
{
    public long SBFlowID;
    public int GiftID, Quantity;
}

public class SendGiftRes : SnapshotMessage
{
    /// <summary>Rewards that the unit gives the player in return for the gift.</summary>
    public List<Spoil> SpoilList = [];
}

public class GetFavorabilityEventReq;

public class GetFavorabilityEventRes
{
    /// <summary>IDs of the units that have a story to tell.</summary>
    public List<long> DormEventSBs = [];
}

public class DoFavorabilityEventReq
{
    public long SBFlowID;
}

public class DoFavorabilityEventRes : SnapshotMessage
{
    public List<long> DormEventSBs = [];
}

public class GetStoryEventReq
{
    public List<long> SBFlowIDList = [];
}

public class GetStoryEventRes : SnapshotMessage
{
    /// <summary>Stories that each kind of unit can tell, by the ID of the unit's table row.</summary>
    public Dictionary<int, List<int>> PlotDict = [];
}

public class DoStoryEventReq
{
    public int PlotPresetID;
}

public class DoStoryEventRes : SnapshotMessage
{
    public byte IsFinished;
    public Spoil EventSpoil = new();
}

public class FurnitureShopPresetData
{
    public List<FurnitureShopPreset> list = [];
}
