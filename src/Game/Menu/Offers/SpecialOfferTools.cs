using Kelto.MainScene;

namespace Kelto;

/// <summary>Finds out which special offers the player can buy or claim.</summary>
public static partial class SpecialOfferTools
{
    /// <summary>Returns whether the player has reached the purchase limit of a shop item.</summary>
    public static bool HasPurchasedMax(int i_shopPresetId)
        => User.ShopNetwork.HasBoughtMax(ShopPreset.Instance.DictID[i_shopPresetId]);

    public static int GetDaysLeft(int i_subscriptionId)
        => User.SubscriptionNetwork.subscriptionList.Find(card => card.SubscriptionID == i_subscriptionId)?.DaysLeft ?? 0;

    public static List<ShopPreset> GetPackageShopPresets() => [.. ShopPreset.Instance.Datas.Where(static row => row.shopType == ShopPreset.Packages)];

    /// <summary>
    /// Returns whether the player can take a free package now. Only players with a monthly card can. Packages that cost something do not count.
    /// </summary>
    public static bool Packages_Any()
        => HasSubscribed() && GetPackageShopPresets().Exists(static row => row.PriceDataList.TrueForAll(static price => price.price <= 0) && !HasPurchasedMax(row.ID));

    /// <summary>Returns whether the player can claim a reward that the game gives for a certain amount of purchases.</summary>
    public static bool RechargeRewards_Any(int i_typeId)
    {
        var (spending, steps) = (User.PurchaseRewardNetwork, PurchaseRewardStepPreset.Instance.GetStepList(i_typeId));
        return steps?.Values.Any(step => step.value <= spending.GetPurchaseAmount(i_typeId) && !spending.IsStepTaken(i_typeId, step.step)) == true;
    }

    public static bool BattlePass_Any()
        => User.PassNetwork.Pass is { } pass && (pass.NormalReceivedLevel < pass.Level || pass.UnlockExtra && pass.ExtraReceivedLevel < pass.Level);

    /// <summary>Returns the remaining time of an offer as text, with days, hours, minutes and seconds. After the end, all of them are 0.</summary>
    public static string CountDown(DateTime end, DateTime now)
    {
        var left = end > now ? end - now : TimeSpan.Zero;
        return $"{left.Days}天{left.Hours}時{left.Minutes}分{left.Seconds}秒";
    }

    /// <summary>Asks the player to confirm a purchase with real money. Used for shop items without a purchase window of their own.</summary>
    /// <param name="note">Further text that the player must know before the purchase.</param>
    public static void ConfirmPayment(int i_shopPresetId, Action buy, string note = "")
    {
        if (ShopPreset.Instance.Find(i_shopPresetId) is not { PriceDataList: [{ price: var price }, ..] } item) return;
        Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.ConfirmBuy), $"「{item.name}」\nTWD${price}，會用真的錢付款。{note}", buy);
    }

    public static bool Any() => Packages_Any() || RechargeRewards_Any(RechargeRewardsUIControl.CampaignID) || BattlePass_Any();
}
