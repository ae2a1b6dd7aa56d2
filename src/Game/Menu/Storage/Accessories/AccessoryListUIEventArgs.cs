namespace Kelto.MainScene;

/// <summary>Options with which a screen opens the list of accessories.</summary>
public sealed class AccessoryListUIEventArgs(AccessoryListUI.Mode mode) : EventArgs
{
    public readonly AccessoryListUI.Mode Mode = mode;

    /// <summary>
    /// Called for a tap on a card, with the ID of the accessory and all cards by ID. If it is null, a tap opens the details of the accessory.
    /// </summary>
    public Action<long, Dictionary<long, AccessorySlot>>? SelectAction;

    public Action? ReturnBtnAction;
    public bool isShowRemoveBtn;
    public Action? RemoveAction;

    /// <summary>True to show the tabs for units and items.</summary>
    public bool isShowOthersToggleBtn;

    /// <summary>
    /// IDs of the accessories that are already equipped by the unit for which the player selects one. <c>EquipTypeLimits</c> contains the types in the unit's
    /// other slots, because a unit cannot equip two accessories of the same type.
    /// </summary>
    public List<long> EquippingIDs = [];
    public List<AccessoryType> EquipTypeLimits = [];

    /// <summary>Preset ID of the unit for which the player selects an accessory.</summary>
    public int EquippingPresetID;
}
