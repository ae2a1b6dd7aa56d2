using static Kelto.SBErrorCode;

namespace Kelto.Networking;

/// <summary>Requests of the workshop, where the player pays for random units and accessories (a draw), and dismantles units.</summary>
public sealed class WorkshopNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>ID of the item with which the player receives a unit from the workshop at once, without waiting for the end of its forging time.</summary>
    public const int QUICKFORGING_TOOL_PRESET_ID = ConstData.QUICKFORGING_TOOL_ITEM_ID;

    /// <summary>Loads the random units that the player has paid for and not received yet. Returns null after a failure.</summary>
    public Task<WorkshopData?> GetWorkshopData(Action<IsForging[]> action)
        => Request<WorkshopData>("workshop/getworkshopdata", null, reply => action(reply.IsForgingList));

    /// <summary>Loads the offers in which the player can pay for random units or accessories.</summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    public Task<WorkshopData?> GetWorkshopData(Action<GachaList[], GachaList[]>? action = null, Func<SBErrorCode, bool>? handleError = null)
        => Request<WorkshopData>("workshop/getworkshopdata", null, reply => action?.Invoke(reply.ForgingList, reply.SeikoList), handleError, appliesChanges: false);

    public Task<NewForgingMsg?> NewForging(int typeID, int gachaType, Action<NewForgingMsg>? action = null)
        => NewForging(typeID, gachaType, false, action);

    public Task<NewForgingMsg?> NewForging(int nowType, int occur, bool useTool, Action<NewForgingMsg>? action = null)
        => Forge("workshop/newforging", new ForgingType { typeID = nowType, gachaType = occur, useTool = useTool }, action,
            Forging_Field_Full, Forging_Field_Not_Enough, Forging_OccurNum_Is_Zero, Forging_Materials_Not_Enough);

    public Task<ForgingDoneMsg?> ForgingDone(long isForgingID, Action<ForgingDoneMsg>? action = null)
        => Forge("workshop/forgingdone", new ForgingID { ID = isForgingID }, action, Forging_Not_Found, Forging_Not_Done);

    public Task<SingleQuickForgingRes?> SingleQuickForging(long isForgingID, Action<SingleQuickForgingRes>? action = null)
        => Forge<SingleQuickForgingRes>("workshop/singlequickforging", new ForgingID { ID = isForgingID }, reply =>
        {
            if (userNetwork.ItemNetwork.GetItemByPresetID(QUICKFORGING_TOOL_PRESET_ID) is { } tools) tools.Quantity = reply.QuickForgingTool;
            action?.Invoke(reply);
        }, Quick_Forging_Tool_Not_Enough);

    public Task<QuickForgingMsg?> QuickForging(Action<QuickForgingMsg>? action = null)
        => Forge("workshop/quickforging", null, action, Quick_Forging_Tool_Not_Enough);

    public Task<HarvestDoneForgingMsg?> HarvestDoneForging(Action<HarvestDoneForgingMsg>? action = null)
        => Forge("workshop/harvestdoneforging", null, action, Quick_Forging_Tool_Not_Enough);

    /// <summary>
    /// Pays for random accessories. The action receives these accessories, and other new items if there are any. Returns null after a failure.
    /// </summary>
    public Task<SeikoRes?> NewSeiko(int nowType, int occur, Action<Accessory[], int[]>? action = null, Action? i_onFail = null) => StartOperation(async () =>
    {
        var reply = await Request<SeikoRes>("workshop/newseiko", new SeikoReq { typeID = nowType, gachaType = occur }, reply =>
        {
            foreach (var accessory in reply.newAccessory) accessory.SetAttribute(0);
            action?.Invoke(reply.newAccessory, reply.newBelongings);
        }, static error => HandleError(error, Seiko_Materials_Not_Enough));
        if (reply is null) i_onFail?.Invoke();
        return reply;
    });

    /// <summary>Dismantles units. Returns null after a failure.</summary>
    public Task<DismantlingMsg?> Dismantling(List<long> dismantlingIDs, Action<DismantlingMsg>? action = null)
        => Request("workshop/dismantling", dismantlingIDs, action,
            error => error == Dismantling_Condition_Error && ShowError($"{Tools.GetSystemText(SystemText.Error_RepairCondition)} error = {(int)error}"));

    public Task<RepairRequestDoneMsg?> Repairing(List<long> repairingIDs, Materials materials, Action<RepairRequestDoneMsg>? action = null)
        => Request("workshop/repairing", new NewRepairRequestMsg { SabrelID = [.. repairingIDs], materials = materials }, action);

    /// <summary>
    /// Sends a request that can add new units. Listeners are notified first, so that they can record which units the player already has.
    /// After a success, also unlocks the stories whose conditions the new units fulfil.
    /// </summary>
    Task<T?> Forge<T>(string path, object? message, Action<T>? action, params SBErrorCode[] expectedErrors) where T : class
    {
        userNetwork.UserNetworkEvent.Illustration_SB_BeforeGet.Notify();
        return Request<T>(path, message, reply =>
        {
            userNetwork.IllustrationNetwork.CheckUnlockPlot(handleError: static _ => true);
            action?.Invoke(reply);
        }, error => HandleError(error, expectedErrors));
    }

    /// <summary>
    /// Handles a rejection by the server: shows a message, and the player stays on the screen. For example, the player may have used up the materials on
    /// another device. Returns false for technical errors.
    /// </summary>
    static bool HandleError(SBErrorCode error, params SBErrorCode[] expectedErrors)
        => expectedErrors.Contains(error) ? ShowErrorCode(error) : error > Parameter_Null && ShowMessage(((int)error).GetDescription());
}
