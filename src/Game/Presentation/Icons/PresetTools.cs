/*
 * Turns reward types and IDs into icon data, reward lists or owned quantities by looking them up
 * in preset tables and the user's network state. For icons, GetCollectedInfo calls the private
 * Describe, which picks the table for the type and fills an IconInfo, and then adds the frame that
 * fits the rarity found there. The list overloads start this for all entries together and wait for
 * the whole set. A missing preset row leads to an empty list or a sparse IconInfo.
 */
using Kelto.Networking;

namespace Kelto;

/// <summary>Finds icons and owned quantities for all types of rewards and prices.</summary>
public static class PresetTools
{
    /// <summary>
    /// Each row of the pool becomes one Spoil; a missing pool gives an empty list, so callers need
    /// no null check.
    /// </summary>
    public static List<Spoil> ConvertGiftPresetToSpoilList(int i_giftPackagePresetId)
        => GiftPackagePreset.Instance.GetPool(i_giftPackagePresetId)?
            .ConvertAll(row => new Spoil { spoilType = row.itemType, spoilID = row.correspondingID, quantity = row.quantity }) ?? [];

    /// <summary>Returns the content of the package that a shop item sells.</summary>
    public static List<Spoil> ConvertShopPresetToSpoilList(int i_shopPresetId)
        => ShopPreset.Instance.Find(i_shopPresetId) is { } article && ItemsPreset.Instance.Find(article.contentID) is { } package
            ? ConvertGiftPresetToSpoilList(package.correspondingID) : [];

    /// <summary>Loads the data for the icon of a reward. An unknown reward has only an empty frame.</summary>
    public static async Task<IconInfo> GetCollectedInfo(SpoilType i_type, int i_contentId)
    {
        var info = await Describe(i_type, i_contentId);
        // Must follow Describe, because the row's rarity selects the frame. An unknown reward
        // keeps rarity 0 and gets the frame for 0; without a GameManager the frame stays null.
        info.rarityBg = GameManager.GetInstance()?.UISystem.GetItemSlotRarityBGSprite(info.rarity);
        return info;
    }

    /// <summary>Loads the data for several icons, in the same order.</summary>
    public static async Task<List<IconInfo>> GetCollectedInfoList(List<IconInfoEntry> i_entryList)
        => [.. await Task.WhenAll(i_entryList.Select(static entry => GetCollectedInfo(entry.type, entry.contentId)))];

    /// <summary>Loads the data for the icons of several rewards, in the same order.</summary>
    public static Task<List<IconInfo>> GetCollectedInfoList(List<Spoil> rewards)
        => GetCollectedInfoList(rewards.ConvertAll(static reward => new IconInfoEntry(reward.spoilType, reward.spoilID)));

    /// <summary>
    /// Types without a case below, such as Skin and Exp, give 0, so 0 does not prove that the
    /// player lacks the reward.
    /// </summary>
    public static int GetOwnedQuantity(SpoilType i_type, int i_contentId)
    {
        if (UserNetwork.GetInstance() is not { } user) return 0;
        // Units and accessories are held as separate entries, so they are counted by PresetID:
        // three entries with preset 7 give 3. The other cases read a stored quantity.
        return i_type switch
        {
            SpoilType.Currency => Tools.GetCurrencyCount((Currency)i_contentId),
            SpoilType.Sabrel => user.SabrelNetwork.SabrelDict.Values.Count(unit => unit.PresetID == i_contentId),
            SpoilType.Accessory => user.AccessoryNetwork.AccessoryDict.Values.Count(accessory => accessory.PresetID == i_contentId),
            SpoilType.Furniture => user.DormNetwork.ItemOwned.GetValueOrDefault(i_contentId),
            SpoilType.Item or SpoilType.System or SpoilType.Material or SpoilType.Strengthen or SpoilType.GiftPackage => user.ItemNetwork.GetItemQuantity(i_contentId),
            _ => 0,
        };
    }

    static async Task<IconInfo> Describe(SpoilType type, int id)
    {
        // Null without a GameManager; currency and experience rewards then have no icon but still
        // get their name, rarity and tip.
        var pictures = GameManager.GetInstance()?.UISystem;
        switch (type)
        {
            case SpoilType.Currency when CurrencyPreset.Instance.Find(id) is { } row:
                return new IconInfo { name = Tools.GetSystemText((Currency)id), rarity = row.rarity, tip = row.instruction, icon = pictures?.GetCurrencySprite(row.nameEN) };
            case SpoilType.Sabrel when SabrelPreset.Instance.Find(id) is { } row:
                // Without an illustration row only the name is set: rarity stays 0 and no sprite
                // is loaded.
                return IllustrationSabrelPreset.Instance.Find(id) is { } story
                    ? await Describe(row.name, row.rarity, story.history, row.battle_SImage) : new IconInfo { name = row.name };
            case SpoilType.Accessory when AccessoryPreset.Instance.Find(id) is { } row:
                return await Describe(row.name, row.rarity, row.tip, row.icon);
            case SpoilType.Furniture when FurniturePreset.Instance.Find(id) is { } row:
                return await Describe(row.name, row.rarity, row.instruction, row.icon);
            // The two slot rewards borrow the name and icon of a fixed item by calling Describe
            // again with type Item. They must stand above the general System case, which would
            // look up the subtype number as an item ID.
            case SpoilType.System when id == (int)Spoil_SystemSubType.IncreaseArmorySlot:
                return await Describe(SpoilType.Item, ConstData.ARMORYSLOT_ITEM_ID);
            case SpoilType.System when id == (int)Spoil_SystemSubType.IncreaseAccessorySlot:
                return await Describe(SpoilType.Item, ConstData.ACCESSORYSLOT_ITEM_ID);
            case SpoilType.Item or SpoilType.System or SpoilType.GiftPackage when ItemsPreset.Instance.Find(id) is { } row:
                return await Describe(row.name, row.rarity, row.tip, row.icon);
            case SpoilType.Skin when SkinPreset.Instance.Find(id) is { } row:
                return await Describe("", row.rarity, "", row.skin_SImage);
            case SpoilType.Exp when ExpTypePreset.Instance.Find(id) is { } row:
                return new IconInfo { name = "經驗值", rarity = row.Rarity, tip = "經驗值", icon = pictures?.GetExpSprite((ExpType)row.ID) };
            // Ignores id and uses the fixed PassExp row, whereas Exp above takes id as the row
            // key.
            case SpoilType.PassExp when ExpTypePreset.Instance.Find((int)ExpType.PassExp) is { } row:
                return new IconInfo { name = "通行證經驗值", rarity = row.Rarity, tip = "通行證經驗值", icon = pictures?.GetExpSprite(ExpType.PassExp) };
            default:
                return new IconInfo();
        }
    }

    /// <summary>
    /// Shared by the tables whose rows name their sprite by asset key; currency and experience
    /// icons come from UISystem instead.
    /// </summary>
    static async Task<IconInfo> Describe(string name, int rarity, string tip, string icon)
        => new() { name = name, rarity = rarity, tip = tip, icon = await AddressableTools.LoadAssetSpriteAsync(icon) };
}
