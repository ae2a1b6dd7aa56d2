namespace Kelto.MainScene;

/// <summary>One step of the purchase campaign, in which players receive rewards for their purchases.</summary>
/// <param name="lastAmount">Purchase amount that the previous step requires; 0 for the first step.</param>
public sealed record RechargeRewardSlideInfo(PurchaseRewardStepPreset step, int lastAmount, Sprite? specialImage, List<(IconInfo Icon, int Quantity)> rewards)
{
    static PurchaseRewardNetwork Purchases => User.PurchaseRewardNetwork;

    /// <summary>Total amount of the purchases that the server has counted for these rewards so far.</summary>
    public int PlayerAmount => Purchases.GetPurchaseAmount(step.purchaseRewardTypeID);

    public BonusState state => Purchases.IsStepTaken(step.purchaseRewardTypeID, step.step) ? BonusState.Taken
        : PlayerAmount >= step.value ? BonusState.Available : BonusState.NotAvailable;

    public static async Task<RechargeRewardSlideInfo> Load(PurchaseRewardStepPreset step, int lastAmount)
    {
        var rows = PurchaseRewardPreset.Instance.FindListByStepValue(step.ID) ?? [];
        var picture = AddressableTools.LoadAssetSpriteAsync(step.image);
        var entries = rows.ConvertAll(static row => new IconInfoEntry(Parser.ToEnum(row.itemType, SpoilType.None), row.correspondingID));
        var icons = await PresetTools.GetCollectedInfoList(entries);
        return new(step, lastAmount, await picture, [.. icons.Zip(rows, static (icon, row) => (icon, row.quantity))]);
    }
}
