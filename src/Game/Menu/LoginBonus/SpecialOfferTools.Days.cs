namespace Kelto;

// Data for the calendars of the login bonus.
public static partial class SpecialOfferTools
{
    /// <summary>Returns whether the player has an active monthly card.</summary>
    public static bool HasSubscribed() => User.SubscriptionNetwork.subscriptionList.Exists(static card => card.DaysLeft > 0);

    /// <summary>Returns the rewards of a calendar, in the order of its days.</summary>
    public static async Task<List<LoginBonusPurchaseInfo>> CollectInfo(List<LoginBonusPreset> i_dict)
    {
        var infos = await PresetTools.GetCollectedInfoList(i_dict.ConvertAll(static row => new IconInfoEntry(row.bonusType, row.contentID)));
        return [.. i_dict.Zip(infos, static (row, info) => new LoginBonusPurchaseInfo
        {
            preset = row, icon = info.icon, subscriptionExtra = row.subscriptionExtra == 1, rarityBg = info.rarityBg, quantity = row.quantity, tip = info.tip, name = info.name,
        })];
    }
}
