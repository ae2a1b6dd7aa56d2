using Kelto.MainScene;

namespace Kelto;

/// <summary>What the player can have among the special offers, and what waits there for her.</summary>
public static class SpecialOfferTools
{
    /// <summary>Whether the player has bought an article as often as she can.</summary>
    public static bool HasPurchasedMax(int i_shopPresetId)
        => User.ShopNetwork.HasBoughtMax(ShopPreset.Instance.DictID[i_shopPresetId]);

    /// <summary>Whether she has a monthly card that is not over.</summary>
    public static bool HasSubscribed() => User.SubscriptionNetwork.subscriptionList.Exists(static card => card.DaysLeft > 0);

    public static int GetDaysLeft(int i_subscriptionId)
        => User.SubscriptionNetwork.subscriptionList.Find(card => card.SubscriptionID == i_subscriptionId)?.DaysLeft ?? 0;

    public static List<ShopPreset> GetPackageShopPresets() => [.. ShopPreset.Instance.Datas.Where(static row => row.shopType == ShopPreset.Packages)];

    /// <summary>Whether a package is there for nothing. What costs something is no reason to call anybody.</summary>
    public static bool Packages_Any()
        => HasSubscribed() && GetPackageShopPresets().Exists(static row => row.PriceDataList.TrueForAll(static price => price.price <= 0) && !HasPurchasedMax(row.ID));

    /// <summary>Whether a step of a campaign is reached whose reward was not taken.</summary>
    public static bool RechargeRewards_Any(int i_typeId)
    {
        var (spending, steps) = (User.PurchaseRewardNetwork, PurchaseRewardStepPreset.Instance.GetStepList(i_typeId));
        return steps?.Values.Any(step => step.value <= spending.GetPurchaseAmount(i_typeId) && !spending.IsStepTaken(i_typeId, step.step)) == true;
    }

    public static bool BattlePass_Any()
        => User.PassNetwork.Pass is { } pass && (pass.NormalReceivedLevel < pass.Level || pass.UnlockExtra && pass.ExtraReceivedLevel < pass.Level);

    /// <summary>Asks before real money is paid for what has no window of its own.</summary>
    public static void AskForMoney(int i_shopPresetId, Action buy)
    {
        if (ShopPreset.Instance.Find(i_shopPresetId) is not { PriceDataList: [{ price: var price }, ..] } article) return;
        Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.ConfirmBuy), $"「{article.name}」\nTWD${price}，會用真的錢付款。", buy);
    }

    public static bool Any() => Packages_Any() || RechargeRewards_Any(RechargeRewardsUIControl.Campaign) || BattlePass_Any();

    /// <summary>What the calendars show of each day, in the order of the days.</summary>
    public static async Task<List<LoginBonusPurchaseInfo>> CollectInfo(List<LoginBonusPreset> i_dict)
    {
        var infos = await PresetTools.GetCollectedInfoList(i_dict.ConvertAll(static row => new IconInfoEntry(row.bonusType, row.contentID)));
        return [.. i_dict.Zip(infos, static (row, info) => new LoginBonusPurchaseInfo
        {
            preset = row, icon = info.icon, subscriptionExtra = row.subscriptionExtra == 1, rarityBg = info.rarityBg, quantity = row.quantity, tip = info.tip, name = info.name,
        })];
    }
}
