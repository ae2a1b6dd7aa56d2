namespace Kelto.MainScene;

/// <summary>Options with which a screen opens the list of items.</summary>
public sealed class ItemListUIEventArgs : EventArgs
{
    public ItemListCategory switchPage = ItemListCategory.All;

    /// <summary>True to hide the tabs of the other categories.</summary>
    public bool isOtherPageBtnHide;

    /// <summary>Called for a tap on a card, with the ID of the item and all cards by ID. If it is null, a tap opens the details of the item.</summary>
    public Action<long, Dictionary<long, ItemSlot>>? SelectAction;

    public Action? ReturnBtnAction;
    public bool isShowRemoveBtn;
    public Action? RemoveAction;

    /// <summary>True to show the bar with the OK and Cancel buttons.</summary>
    public bool isCheckButtomActive;
    public Action? OKAction;
    public Action<Dictionary<long, ItemSlot>>? CancelAction;

    /// <summary>True to show the tabs for units and accessories.</summary>
    public bool isShowOthersToggleBtn;
}
