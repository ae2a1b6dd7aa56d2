namespace Kelto.Networking;

/// <summary>Campaigns that reward the player for spending. Each campaign has several steps.</summary>
public sealed class PurchaseRewardNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>Amount that the player has spent in each campaign, by the ID of the campaign.</summary>
    public Dictionary<int, PurchaseReward> PurchaseRewardDict { get; } = [];

    /// <summary>Steps whose reward was claimed, by the ID of the campaign and the number of the step.</summary>
    public Dictionary<int, Dictionary<int, PurchaseRewardStepRecord>> m_stepDict { get; } = [];

    public void RecvPurchaseRewardList(List<PurchaseReward> list) => PurchaseRewardDict.ReplaceAll(list, reward => reward.PurchaseRewardID);

    /// <summary>Updates the amount spent in a campaign. A lower amount means that the campaign has restarted, so its claimed steps are removed.</summary>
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
