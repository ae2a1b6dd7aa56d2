namespace Server;

// Rewards for the number of crystals that the player buys in a month. Each reward is one step of a campaign.
public sealed partial class Account
{
    static string PurchasesOf(int campaign) => $"purchases {campaign}";

    List<PurchaseRewardStepPreset> UnclaimedSteps(Period month) => [.. Tables.All<PurchaseRewardStepPreset>().Where(step
        => !month.Claimed.Contains(step.ID) && month.Counts.GetValueOrDefault(PurchasesOf(step.purchaseRewardTypeID)) >= step.value)];

    /// <summary>Marks a reward for purchases as claimed. Purchases and claimed rewards of later months now belong to this month.</summary>
    internal void MarkClaimed(PurchaseRewardStepPreset step)
    {
        PurchaseRewardSteps.Add(step.ID);
        foreach (var later in PeriodsAfter(Current(PeriodType.Month)!))
        {
            later.Counts.Remove(PurchasesOf(step.purchaseRewardTypeID));
            later.Claimed = [];
        }
    }

    internal bool HasReached(PurchaseRewardStepPreset step)
        => (PurchaseRewards.GetValueOrDefault(step.purchaseRewardTypeID)?.Value ?? 0) >= step.value;

    internal IEnumerable<Spoil> RewardsOf(PurchaseRewardStepPreset step) => Tables.All<PurchaseRewardPreset>()
        .Where(row => row.purchaseRewardStepID == step.ID)
        .Select(row => new Spoil(Parser.ToEnum(row.itemType, SpoilType.Item), row.correspondingID, row.quantity));

    /// <summary>Stores the claimed steps of a month, and loads those of another one. Steps that the player claimed in a later month stay claimed.</summary>
    void ExchangeClaimedSteps(Period last, Period next)
    {
        last.Claimed = [.. last.Claimed.Union(PurchaseRewardSteps.Except(PeriodsAfter(last).SelectMany(static later => later.Claimed)))];
        PurchaseRewardSteps = [.. next.Claimed.Union(PeriodsAfter(next).SelectMany(static later => later.Claimed))];
    }
}
