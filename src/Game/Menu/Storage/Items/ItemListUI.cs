/*
 * Chooses which of the player's items are shown and handles the selected one. SetUp stores the
 * caller's options and opens a category; IsWanted then tests each card against page and the rarity
 * filter. DoSelect opens the shared info box, from which a package goes on through UseItem to
 * Open, which requests the content and shows what was received. Changes to items only set isStale,
 * and OnLateUpdate refreshes the list from it.
 */
using static Kelto.ItemInfoBoxUI;
using static Kelto.SystemText;

namespace Kelto.MainScene;

/// <summary>List of the player's items, with a tab for each category. The player can open packages here.</summary>
public sealed class ItemListUI : StorageUIBase<Item, ItemSlot, ItemListUIControl>
{
    /// <summary>
    /// The index in this array is also the index in pageBtn, so both must be changed together.
    /// </summary>
    static readonly ItemListCategory[] order =
    [
        ItemListCategory.All, ItemListCategory.StrengthenMaterials, ItemListCategory.Present, ItemListCategory.Skin, ItemListCategory.Belongings, ItemListCategory.Others,
    ];

    /// <summary>Tabs of the categories, in the order of <see cref="order"/>.</summary>
    [Authored] public Toggle[] pageBtn = null!;

    ItemListUIEventArgs args = new();
    ItemListCategory page = ItemListCategory.All;
    FilterSet rarities = null!;
    /// <summary>
    /// Set by UpdateModifyItem and consumed in OnLateUpdate, so three changes in one frame lead to
    /// one update. It becomes true only while the list is active in the scene.
    /// </summary>
    bool isStale;

    protected override Dictionary<long, Item> storageDict => User.ItemNetwork.ItemDict;

    /// <summary>
    /// Created anew on each read, so it uses the sort type and direction that are selected at that
    /// moment.
    /// </summary>
    protected override IComparer<ItemSlot> Comparer => new ItemSlotComparer(rules.Sort.Type, rules.Sort.Order);

    static ItemInfoBoxUIControl Box => Dialogs.itemInfoBoxUIControl;

    /// <summary>Sets the options of the list and opens the category that they name.</summary>
    public void SetUp(ItemListUIEventArgs e)
    {
        args = e;
        SetSelect(e.SelectAction, null);
        SwitchPage(e.switchPage);
    }

    public void SwitchPage(ItemListCategory category)
    {
        // The tabs are set even if the category is already open, so they match page in either
        // case. The return below then skips the filter and keeps the scroll position.
        foreach (var (i, button) in pageBtn.Index()) button.SetQuietly(order[i] == category);
        if (page == category) return;
        page = category;
        Filter();
        ResetScrollRectPosition();
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        Box.HideItemInfoBox();
        base.Hide(FadeOut, duration, completeAction);
    }

    /// <summary>Opens the details of an item. If the item is a package, the player can open it there.</summary>
    public void OpenInfoBox(long id)
    {
        var item = storageDict[id];
        var isPackage = ItemsPreset.Instance.Find(item.PresetID) is { type: SpoilType.GiftPackage };
        // The action must be set before the box is shown, because the box hides a button that has
        // no action.
        if (isPackage) Box.SetupUseItemBtn(() => UseItem(item));
        Box.ShowItemInfoBox(item, isPackage ? InfoBoxMode.Use : InfoBoxMode.OnlyInfo);
    }

    protected override void SetInitOption()
    {
        rules.AddSortLabel(Rarity, SortType.Rarity);
        rules.AddSortLabel(GetTime, SortType.Time);
        rarities = rules.AddRarityFilter();
        foreach (var (i, button) in pageBtn.Index())
            button.Changed = isOn =>
            {
                // The tab that is switched off reports a change as well; only the one that is
                // switched on opens its category.
                if (isOn) SwitchPage(order[i]);
            };
        User.UserNetworkEvent.RemoveItem.Register(DestroySlot);
        User.UserNetworkEvent.UpdateItem.Register(UpdateModifyItem);
        // The box notifies Closed however it is hidden, so the highlight is reset here and not at
        // each place that closes it.
        Box.Closed.Register(() => HighlightCard(0));
    }

    /// <summary>
    /// Reads args and page, so SetUp must run first for the caller's options to take effect. Before
    /// that, the defaults apply.
    /// </summary>
    protected override void SetExclusiveUI()
    {
        frame.titleText.Value = Tools.GetSystemText(Armory);
        frame.SetReturnButtonAction(args.ReturnBtnAction);
        frame.SetRemoveMemberActive(args.isShowRemoveBtn, args.RemoveAction);
        frame.SetBreakUpActive(false);
        frame.InfoBtn.Object.ActiveSelf = false;
        frame.SetSlotAmountInfo(false);
        SetCheckButtom(args.isCheckButtomActive, args.OKAction, args.CancelAction);
        if (args.isShowOthersToggleBtn) frame.SetTopToggleActive(true);
        else frame.ShowSingleToggle(StorageType.Items);
        frame.ChangeToggle(StorageType.Items);
        // With isOtherPageBtnHide, only the tab of the open category stays visible, which ties the
        // player to that category.
        foreach (var (i, button) in pageBtn.Index()) button.Object.ActiveSelf = !args.isOtherPageBtnHide || order[i] == page;
    }

    protected override void DoSelect(long id)
    {
        OpenInfoBox(id);
        HighlightCard(id);
    }

    /// <summary>
    /// A card must pass the category and the rarity filter. An item without a row in the data table
    /// is left out.
    /// </summary>
    protected override bool IsWanted(ItemSlot slot)
        => ItemsPreset.Instance.Find(storageDict[slot.ID].PresetID) is { } row && IsThisCategoryPage(row) && rarities.AllowsRarity(row.rarity);

    protected override void OnLateUpdate()
    {
        if (isStale)
        {
            // Cleared before the update starts, so a change that arrives while UpdateUI is still
            // running sets it again and leads to another update.
            isStale = false;
            UpdateUI().Forget();
        }
        base.OnLateUpdate();
    }

    /// <summary>
    /// Each listed type appears on its own tab and on All; other types appear on neither. The range
    /// from Currency to Exp relies on the numeric order of SpoilType, so a value inserted between
    /// them lands under Others.
    /// </summary>
    bool IsThisCategoryPage(ItemsPreset row) => row.type switch
    {
        SpoilType.Strengthen => page is ItemListCategory.StrengthenMaterials or ItemListCategory.All,
        SpoilType.Present => page is ItemListCategory.Present or ItemListCategory.All,
        SpoilType.Skin => page is ItemListCategory.Skin or ItemListCategory.All,
        SpoilType.Belongings => page is ItemListCategory.Belongings or ItemListCategory.All,
        >= SpoilType.Currency and <= SpoilType.Exp => page is ItemListCategory.Others or ItemListCategory.All,
        _ => false,
    };

    /// <summary>One response can change many items. The list is therefore updated once, at the end of the frame.</summary>
    void UpdateModifyItem(long id) => isStale = Object.ActiveInHierarchy;

    static void UseItem(Item item)
    {
        var row = ItemsPreset.Instance.DictID[item.PresetID];
        // If the player has selected a reward, one package is opened at once with that reward as
        // the choice. Otherwise the quantity dialog opens, and the choice is 0. The selection is
        // read before the box is hidden below.
        if (Box.itemInfoBoxUIView.itemTipsUI.SelectedReward is { } selected) Open(row.ID, 1, selected.ID).Forget();
        else Box.ShowSetQuantityUI(row.ID, item.Quantity, quantity => Open(row.ID, quantity, 0).Forget(), quantity => CheckQuantityAvailable(row, quantity));
        Box.HideItemInfoBox();
    }

    /// <summary>Returns true if the player has enough free slots to open this many packages. Each package can contain a unit or an accessory.</summary>
    static bool CheckQuantityAvailable(ItemsPreset row, int quantity)
    {
        // Each kind of content is tested against the full quantity, since every package might
        // yield it. With 98 units and 100 slots, 2 packages pass and 3 do not. A package without a
        // pool passes.
        var content = GiftPackagePreset.Instance.GetPool(row.correspondingID) ?? [];
        return (!content.Exists(static reward => reward.itemType == SpoilType.Accessory) || !User.AccessoryNetwork.IsAccessorySlotFull2(quantity))
            && (!content.Exists(static reward => reward.itemType == SpoilType.Sabrel) || User.SabrelNetwork.SabrelDict.Count + quantity <= User.Player.TotalArmorySlotsAmount);
    }

    static async Task Open(int package, int quantity, int choice)
    {
        // Sent before the request and not awaited, so listeners hear of it before any unit
        // arrives.
        User.UserNetworkEvent.Illustration_SB_BeforeGet.Notify().Forget();
        // Without a reply the method ends here, and no reward screen opens.
        if (await LoadUI.Cover(() => User.ItemNetwork.OpenGiftPackage(package, quantity, choice)) is not { } reply) return;
        SystemUI.GetInstance()?.SetNeedCharacterAnimationBool(true);
        SystemUI.GetInstance()?.OpenSpoilUI(reply.receivedGifts, null, SpoilUI.SpoilGetType.Item);
    }
}
