using static Kelto.SBErrorCode;

namespace Kelto.Networking;

/// <summary>The items that the player owns.</summary>
public sealed class ItemNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>Item quantities that the tutorial shows instead of the real ones, by preset ID.</summary>
    readonly Dictionary<int, int> m_gmControlQuantityDict = [];

    public Dictionary<long, Item> ItemDict { get; } = [];

    public List<int> OwnedSkins { get; } = [];

    public void RecvItemList(Item[] list)
    {
        ItemDict.ReplaceAll(list, item => item.ID);
        RefreshOwnedSkin();
    }

    public void RefreshOwnedSkin()
    {
        OwnedSkins.Clear();
        foreach (var item in ItemDict.Values)
            if (ItemsPreset.Instance.Find(item.PresetID) is { type: SpoilType.Skin } row) OwnedSkins.Add(row.correspondingID);
    }

    /// <summary>Returns one stack of this item type; null if the player has none.</summary>
    public Item? GetItemByPresetID(int presetID) => ItemDict.Values.LastOrDefault(item => item.PresetID == presetID);

    /// <summary>Returns how many items of this type the player has.</summary>
    public int GetItemQuantity(int itemPresetID)
        => m_gmControlQuantityDict.TryGetValue(itemPresetID, out var displayedQuantity) ? displayedQuantity : ItemDict.Values.Where(item => item.PresetID == itemPresetID).Sum(item => item.Quantity);

    public bool IsGmControlItem(int itemPresetID) => m_gmControlQuantityDict.ContainsKey(itemPresetID);

    /// <summary>Shows a quantity that differs from the real one. A call with <paramref name="i_isGmControl"/> = false shows the real quantity again.</summary>
    public void SetGmControlTotalTicketAmount(int itemPresetID, bool i_isGmControl, int i_value)
    {
        if (i_isGmControl) m_gmControlQuantityDict[itemPresetID] = i_value;
        else m_gmControlQuantityDict.Remove(itemPresetID);
    }

    /// <param name="order">Number of the reward that the player has selected; 0 if the package offers no choice.</param>
    /// <returns>The response; null after a failure.</returns>
    public Task<OpenGiftPackageResponseMessage?> OpenGiftPackage(int presetID, int quantity, int order, Action<OpenGiftPackageResponseMessage>? action = null)
        => Request("item/opengiftpackage", new OpenGiftPackageMessage { presetID = presetID, quantity = quantity, order = order }, action,
            error => error is Item_Not_Found or Item_Preset_Error or Item_Quantity_Not_Enough && ShowErrorCode(error));
}
