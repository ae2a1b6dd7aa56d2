using static Kelto.SBErrorCode;

namespace Kelto.Networking;

// What is bought for the rooms, and what happens between the player and those who live there.
public sealed partial class DormNetwork
{
    /// <summary>Fetches the articles of the furniture shop.</summary>
    /// <param name="refused">Says whether it has dealt with a failure.</param>
    public Task<FurnitureShopPresetData?> GetShopPresetFromServer(Action? action = null, Func<SBErrorCode, bool>? refused = null)
        => Ask<FurnitureShopPresetData>("dorm/getshoppresetdata", null, reply =>
        {
            FurnitureShopPreset.InitializeFromServer(reply.list);
            action?.Invoke();
        }, refused);

    public Task<BuyFurnitureRes?> BuyFurniture(int furnitureID, byte quantity, Action? action = null)
        => Ask<BuyFurnitureRes>("dorm/buyfurniture", new BuyFurnitureReq { FurnitureShopID = furnitureID, Quantity = quantity }, _ => action?.Invoke(), SayWhy);

    /// <param name="buyDict">Quantities by the ID of the shop item, not of the furniture.</param>
    public Task<BuyFurnituresRes?> BuyFurnitures(Dictionary<int, byte> buyDict, Action? action = null)
        => Ask<BuyFurnituresRes>("dorm/buyfurnitures", new BuyFurnituresReq { BuyDict = buyDict }, _ => action?.Invoke(), SayWhy);

    /// <param name="action">Hears what the unit gives in return.</param>
    public Task<SendGiftRes?> SendGift(long sbFlowID, int giftID, int quantity, Action<List<Spoil>>? action = null)
        => Ask<SendGiftRes>("dorm/sendgift", new SendGiftReq { SBFlowID = sbFlowID, GiftID = giftID, Quantity = quantity },
            reply => action?.Invoke(reply.SpoilList), SayWhy);

    /// <summary>Asks who has something to say. Without a connection it is nobody: the player may be furnishing, and has asked for nothing.</summary>
    public Task<GetFavorabilityEventRes?> GetFavorabilityEvent(Action<List<long>>? action = null)
        => Ask<GetFavorabilityEventRes>("dorm/getfavorabilityevent", new GetFavorabilityEventReq(), reply => action?.Invoke(reply.DormEventSBs),
            static error => error == NotConnected);

    /// <summary>Listens to a unit.</summary>
    /// <param name="action">Hears who else has something to say.</param>
    public Task<DoFavorabilityEventRes?> DoFavorabilityEvent(long flowID, Action<List<long>>? action = null)
        => Ask<DoFavorabilityEventRes>("dorm/dofavorabilityevent", new DoFavorabilityEventReq { SBFlowID = flowID },
            reply => action?.Invoke(reply.DormEventSBs), RefuseRoom);

    /// <summary>Asks which stories each kind of some units can tell. Without a connection there are none.</summary>
    public Task<GetStoryEventRes?> GetStoryEvent(List<long> characterList, Action<Dictionary<int, List<int>>>? action = null)
        => Ask<GetStoryEventRes>("dorm/getstoryevent", new GetStoryEventReq { SBFlowIDList = characterList },
            reply => action?.Invoke(reply.PlotDict), static error => error == NotConnected || RefuseRoom(error), takesChanges: false);

    public Task<DoStoryEventRes?> DoStoryEvent(int plotPresetID, Action<Spoil>? action = null)
        => Ask<DoStoryEventRes>("dorm/dostoryevent", new DoStoryEventReq { PlotPresetID = plotPresetID },
            reply => action?.Invoke(reply.EventSpoil), static error => error == Plot_Is_Lock && ShowName(error));
}
