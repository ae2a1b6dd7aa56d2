using static Kelto.SBErrorCode;

namespace Kelto.Networking;

// Requests for the furniture shop, and for gifts and conversations with units in the dormitory.
public sealed partial class DormNetwork
{
    /// <summary>Loads the items of the furniture shop.</summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    public Task<FurnitureShopPresetData?> GetShopPresetFromServer(Action? action = null, Func<SBErrorCode, bool>? handleError = null)
        => Request<FurnitureShopPresetData>("dorm/getshoppresetdata", null, reply =>
        {
            FurnitureShopPreset.InitializeFromServer(reply.list);
            action?.Invoke();
        }, handleError);

    public Task<BuyFurnitureRes?> BuyFurniture(int furnitureID, byte quantity, Action? action = null)
        => Request<BuyFurnitureRes>("dorm/buyfurniture", new BuyFurnitureReq { FurnitureShopID = furnitureID, Quantity = quantity }, _ => action?.Invoke(), ShowReason);

    /// <param name="buyDict">Quantities by the ID of the shop item, not of the furniture.</param>
    /// <returns>The response; null after a failure.</returns>
    public Task<BuyFurnituresRes?> BuyFurnitures(Dictionary<int, byte> buyDict, Action? action = null)
        => Request<BuyFurnituresRes>("dorm/buyfurnitures", new BuyFurnituresReq { BuyDict = buyDict }, _ => action?.Invoke(), ShowReason);

    /// <param name="action">Receives the items that the unit gives to the player in return.</param>
    /// <returns>The response; null after a failure.</returns>
    public Task<SendGiftRes?> SendGift(long sbFlowID, int giftID, int quantity, Action<List<Spoil>>? action = null)
        => Request<SendGiftRes>("dorm/sendgift", new SendGiftReq { SBFlowID = sbFlowID, GiftID = giftID, Quantity = quantity },
            reply => action?.Invoke(reply.SpoilList), ShowReason);

    /// <summary>
    /// Loads the IDs of the units that want to talk to the player. A lost connection shows no error, because the player has not started this request. Returns
    /// null after a failure.
    /// </summary>
    public Task<GetFavorabilityEventRes?> GetFavorabilityEvent(Action<List<long>>? action = null)
        => Request<GetFavorabilityEventRes>("dorm/getfavorabilityevent", new GetFavorabilityEventReq(), reply => action?.Invoke(reply.DormEventSBs),
            static error => error == NotConnected);

    /// <summary>Tells the server that the player has listened to a unit. Returns null after a failure.</summary>
    /// <param name="action">Receives the IDs of the other units that want to talk to the player.</param>
    public Task<DoFavorabilityEventRes?> DoFavorabilityEvent(long flowID, Action<List<long>>? action = null)
        => Request<DoFavorabilityEventRes>("dorm/dofavorabilityevent", new DoFavorabilityEventReq { SBFlowID = flowID },
            reply => action?.Invoke(reply.DormEventSBs), HandleRoomError);

    /// <summary>
    /// Loads the stories that these units can tell. The action receives the IDs of the stories by the preset ID of the unit. A lost connection shows no error.
    /// Returns null after a failure.
    /// </summary>
    public Task<GetStoryEventRes?> GetStoryEvent(List<long> characterList, Action<Dictionary<int, List<int>>>? action = null)
        => Request<GetStoryEventRes>("dorm/getstoryevent", new GetStoryEventReq { SBFlowIDList = characterList },
            reply => action?.Invoke(reply.PlotDict), static error => error == NotConnected || HandleRoomError(error), appliesChanges: false);

    public Task<DoStoryEventRes?> DoStoryEvent(int plotPresetID, Action<Spoil>? action = null)
        => Request<DoStoryEventRes>("dorm/dostoryevent", new DoStoryEventReq { PlotPresetID = plotPresetID },
            reply => action?.Invoke(reply.EventSpoil), static error => error == Plot_Is_Lock && ShowErrorCode(error));
}
