namespace Kelto.MainScene;

/// <summary>What the list of items is opened for.</summary>
public sealed class ItemListUIEventArgs : EventArgs
{
    public ItemListCategory switchPage = ItemListCategory.All;

    /// <summary>Whether the player stays on that page.</summary>
    public bool isOtherPageBtnHide;

    /// <summary>What a tap does. Told the stack, and the cards of all. Without it, the list tells of the item.</summary>
    public Action<long, Dictionary<long, ItemSlot>>? SelectAction;

    public Action? ReturnBtnAction;
    public bool isShowRemoveBtn;
    public Action? RemoveAction;

    /// <summary>The bar with two buttons below.</summary>
    public bool isCheckButtomActive;
    public Action? OKAction;
    public Action<Dictionary<long, ItemSlot>>? CancelAction;

    /// <summary>The tabs that lead to units and accessories.</summary>
    public bool isShowOthersToggleBtn;
}
