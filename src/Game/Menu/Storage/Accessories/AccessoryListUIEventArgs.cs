namespace Kelto.MainScene;

/// <summary>What the list of accessories is opened for.</summary>
public sealed class AccessoryListUIEventArgs(AccessoryListUI.Mode mode) : EventArgs
{
    public readonly AccessoryListUI.Mode Mode = mode;

    /// <summary>What a tap does. Told the accessory, and the cards of all. Without it, the list tells of the accessory.</summary>
    public Action<long, Dictionary<long, AccessorySlot>>? SelectAction;

    public Action? ReturnBtnAction;
    public bool isShowRemoveBtn;
    public Action? RemoveAction;

    /// <summary>The tabs that lead to units and items.</summary>
    public bool isShowOthersToggleBtn;

    /// <summary>For a unit that is to wear one: what she wears, and the kinds in her other slots, of which she cannot wear a second.</summary>
    public List<long> EquippingIDs = [];
    public List<AccessoryType> EquipTypeLimits = [];

    /// <summary>Her row in the table.</summary>
    public int EquippingPresetID;
}
