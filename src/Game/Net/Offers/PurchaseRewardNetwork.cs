namespace Kelto.Networking;

/// <summary>
/// Purchase bonuses: players who buy crystals with real money receive additional rewards. Each bonus has several steps, with a reward for a certain number of
/// bought crystals.
/// </summary>
public sealed class PurchaseRewardNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>Number of crystals that the player has bought during each purchase bonus, by the ID of the bonus.</summary>
    public Dictionary<int, PurchaseReward> PurchaseRewardDict { get; } = [];

    /// <summary>Steps of the purchase bonuses whose reward the player has claimed, by the ID of the bonus and the number of the step.</summary>
    public Dictionary<int, Dictionary<int, PurchaseRewardStepRecord>> m_stepDict { get; } = [];

    public void RecvPurchaseRewardList(List<PurchaseReward> list) => PurchaseRewardDict.ReplaceAll(list, reward => reward.PurchaseRewardID);

    /// <summary>
    /// Updates the number of crystals that the player has bought during a purchase bonus. If it is lower than before, the bonus has restarted. The player can
    /// then claim its rewards again.
    /// </summary>
    public void RecvPurchaseReward(PurchaseReward reward)
    {
        if (reward.Value < GetPurchaseAmount(reward.PurchaseRewardID)) m_stepDict.Remove(reward.PurchaseRewardID);
        PurchaseRewardDict[reward.PurchaseRewardID] = reward;
    }

    public void RecvPurchaseRewardStepRecordList(List<PurchaseRewardStepRecord> list)
    {
        m_stepDict.Clear();
        list.ForEach(RecvPurchaseRewardStepRecord);
    }

    public void RecvPurchaseRewardStepRecord(PurchaseRewardStepRecord record)
    {
        if (PurchaseRewardStepPreset.Instance.Find(record.PurchaseRewardStepID) is not { } row) return;
        if (!m_stepDict.TryGetValue(row.purchaseRewardTypeID, out var steps)) m_stepDict[row.purchaseRewardTypeID] = steps = [];
        steps[row.step] = record;
    }

    public int GetPurchaseAmount(int typeID) => PurchaseRewardDict.GetValueOrDefault(typeID)?.Value ?? 0;

    public Dictionary<int, PurchaseRewardStepRecord>? GetRecordList(int typeID) => m_stepDict.GetValueOrDefault(typeID);

    public bool IsStepTaken(int typeID, int step) => GetRecordList(typeID)?.ContainsKey(step) == true;

    public Task<PurchaseRewardResponse?> GetPurchaseReward(int stepID, Action<List<Spoil>>? action = null)
        => Request<PurchaseRewardResponse>("shop/getpurchasereward", new PurchaseRewardMessage { purchaseRewardStepID = stepID }, reply => action?.Invoke(reply.Spoils), ShowReason);
}
