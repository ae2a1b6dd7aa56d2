namespace Kelto.MainScene;

/// <summary>A step of the purchase campaign, with its picture and its rewards.</summary>
/// <param name="lastAmount">Purchase amount that the previous step requires; 0 for the first step.</param>
public sealed record RechargeRewardSlideInfo(PurchaseRewardStepPreset step, int lastAmount, Sprite? specialImage, List<(IconInfo Icon, int Quantity)> rewards)
{
    static PurchaseRewardNetwork Spending => User.PurchaseRewardNetwork;

    /// <summary>The player's purchase amount in this campaign so far.</summary>
    public int PlayerAmount => Spending.GetPurchaseAmount(step.purchaseRewardTypeID);

    public BonusState state => Spending.IsStepTaken(step.purchaseRewardTypeID, step.step) ? BonusState.Taken
        : PlayerAmount >= step.value ? BonusState.Available : BonusState.NotAvailable;

    public static async Task<RechargeRewardSlideInfo> Load(PurchaseRewardStepPreset step, int lastAmount)
    {
        var gifts = PurchaseRewardPreset.Instance.FindListByStepValue(step.ID) ?? [];
        var picture = AddressableTools.LoadAssetSpriteAsync(step.image);
        var entries = gifts.ConvertAll(static gift => new IconInfoEntry(Parser.ToEnum(gift.itemType, SpoilType.None), gift.correspondingID));
        var icons = await PresetTools.GetCollectedInfoList(entries);
        return new(step, lastAmount, await picture, [.. icons.Zip(gifts, static (icon, gift) => (icon, gift.quantity))]);
    }
}
