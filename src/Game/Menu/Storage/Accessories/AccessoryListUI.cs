/*
 * Shows a card per accessory and decides, depending on the mode, what a tap does and which cards
 * are covered. A screen passes its options through SetUp before the list is shown; SetExclusiveUI
 * then applies them to the shared frame and ends with ChangeMode. ChangeMode is the central
 * switch: it ends lock mode, drops the dismantling selection, replaces the tap handler and redraws
 * the covers. Hide returns the list to General. The cards in slotDict mirror
 * User.AccessoryNetwork.AccessoryDict, and cards without an accessory must be removed before
 * lookups by ID.
 */
using static Kelto.SystemText;

namespace Kelto.MainScene;

/// <summary>List of the player's accessories. The player can also dismantle and lock them here.</summary>
public sealed partial class AccessoryListUI : LockableListUI<Accessory, AccessorySlot, AccessoryListUIControl>
{
    const int MaxSilhouettes = 4;
    const string ChooseText = "選取拆解", EquippedText = "裝備中", LockedText = "已上鎖";

    /// <summary>Message that is displayed if the player has no accessories.</summary>
    [Authored] public SceneObject no_Have_Any_Accessory = null!;
    [Authored] public Button click_To_WorkShop = null!;

    AccessoryListUIEventArgs args = new(Mode.General);
    FilterSet rarities = null!, strengths = null!;
    Mode curMode;

    public enum Mode
    {
        General, Dismantling, DoingLock, Equip,
    }

    protected override Dictionary<long, Accessory> storageDict => User.AccessoryNetwork.AccessoryDict;

    protected override IComparer<AccessorySlot> Comparer => new AccessorySlotComparer(rules.Sort.Type, rules.Sort.Order);

    protected override bool HasSide => slotDict.Count > 0;

    /// <summary>Sets the options for the next time that the list is shown.</summary>
    public void SetUp(AccessoryListUIEventArgs e) => args = e;

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        // Leaving through ChangeMode also ends lock mode and drops the selection, so neither is
        // left over for the next opening.
        ChangeMode(Mode.General);
        uiControl.exchangeAccessoryCheckUI.Hide(false);
        base.Hide(FadeOut, duration, completeAction);
    }

    /// <summary>Opens the details of an accessory, with a button to dismantle it.</summary>
    public void OpenInfoBox(long id)
    {
        Dialogs.SetupDismantlingAccessoryBtn(() => DismantleOne(id));
        Dialogs.ShowAccessoryInfoBox(storageDict[id], AccessoryInfoBoxUI.InfoBoxMode.Dismantling, storageDict[id].SabrelID);
    }

    protected override void SetInitOption()
    {
        rules.AddSortLabel(Rarity, SortType.Rarity);
        rules.AddSortLabel(Level, SortType.Level);
        rules.AddSortLabel(GetTime, SortType.Time);
        rarities = rules.AddRarityFilter();
        strengths = rules.AddStrengthFilter();
        // Removes the card of an accessory whenever its removal is announced, as Dismantle does
        // for each ID.
        User.UserNetworkEvent.RemoveAccessory.Register(DestroySlot);
        click_To_WorkShop.Clicked = static () => ButtonFunctionTools.OpenWorkshopUI(new ForgingEventArgs(SeikoTypePreset.Instance.Datas[0].ID, eGachaType.eSeiko));
        TutorialControlManager.Instance?.AccessControl.InitBlocker(TutorialAccessType.WorkshopEmptyAccessoryList, click_To_WorkShop.Object, click_To_WorkShop.Get<Image>()!);
        // Reuses the handler assigned above, so that assignment must come first.
        notOwnedPreview!.workshop.Clicked = click_To_WorkShop.Clicked;
        TutorialControlManager.Instance?.AccessControl.InitBlocker(TutorialAccessType.WorkshopEmptyAccessoryList, notOwnedPreview.workshop.Object, notOwnedPreview.workshop.Get<Image>()!);
        // Closing the details passes 0, the ID that stands for no accessory, to take the highlight
        // off the card.
        Dialogs.accessoryInfoBoxUI.Closed.Register(() => HighlightCard(0));
        Dialogs.accessoryInfoBoxUI.LockChanged.Register(id =>
        {
            // The card may no longer exist when the notification arrives.
            if (slotDict.TryGetValue(id, out var slot)) Refresh(slot).Forget();
        });
        resources.dismantleBtn.Clicked = OpenCheckBox;
        resources.resetBtn.Clicked = ResetDismantling;
    }

    protected override void SetExclusiveUI()
    {
        base.SetExclusiveUI();
        frame.titleText.Value = Tools.GetSystemText(Armory);
        frame.SetReturnButtonAction(args.ReturnBtnAction);
        frame.SetRemoveMemberActive(args.isShowRemoveBtn, args.RemoveAction);
        if (args.isShowOthersToggleBtn) frame.SetTopToggleActive(true);
        else frame.ShowSingleToggle(StorageType.Accessory);
        frame.ChangeToggle(StorageType.Accessory);
        frame.InfoBtn.Object.ActiveSelf = false;
        frame.breakUpBtn.Clicked = () => ChangeMode(curMode == Mode.Dismantling ? Mode.General : Mode.Dismantling);
        SetCheckButtom(false, null, null);
        no_Have_Any_Accessory.ActiveSelf = slotDict.Count == 0;
        // Table rows of which the player owns no copy. With 50 rows and 12 different ones owned,
        // the text says 38, while only the last 4 appear as silhouettes.
        var others = AccessoryPreset.Instance.Datas.ExceptBy(storageDict.Values.Select(static accessory => accessory.PresetID), static row => row.ID).ToList();
        ShowNotOwned(args.Mode != Mode.Equip, $"還有 {others.Count} 種飾品等著你", others.TakeLast(MaxSilhouettes).Select(static row => AccessoryPreset.Instance.GetIconSprite(row.ID)));
        // Comes last, because it sets the tap handler, the buttons and the amount in the frame
        // according to the options applied above.
        ChangeMode(args.Mode);
    }

    protected override void DoSelect(long id)
    {
        OpenInfoBox(id);
        HighlightCard(id);
    }

    protected override Task Refresh(AccessorySlot slot)
    {
        var refresh = base.Refresh(slot);
        // An accessory that is gone leaves preset null, and ShowUnselectable would throw on its
        // ID. It runs after the refresh because UpdateAllState sets the pair icon for the wearer,
        // whereas Equip mode needs it for the unit being equipped.
        if (slot.preset is not null) ShowUnselectable(slot);
        return refresh;
    }

    protected override bool IsLocked(Accessory accessory) => accessory.Lock;

    protected override Task<bool> SendLocks(List<long> changed) => User.AccessoryNetwork.ChangeAccessoryLockState(changed);

    protected override void ShowLock(AccessorySlot slot, bool isLocked)
    {
        base.ShowLock(slot, isLocked);
        ShowUnselectable(slot);
    }

    protected override bool IsWanted(AccessorySlot slot)
    {
        var accessory = storageDict[slot.ID];
        // An accessory without a table row is filtered out. The strength filter only distinguishes
        // accessories at the maximum level from those below it.
        return AccessoryPreset.Instance.Find(accessory.PresetID) is { } row && rarities.AllowsRarity(row.rarity)
            && strengths.AllowsStrength(accessory.Level >= ConstData.ACCESSORY_MAX_LEVEL);
    }

    protected override void SetLockMode(bool isOn)
    {
        if (isOn) ChangeMode(Mode.DoingLock);
        else if (curMode == Mode.DoingLock) curMode = Mode.General;
        base.SetLockMode(isOn);
    }

    /// <summary>
    /// Throws if the player doesn't own the accessory, so callers check ownership first where it
    /// can have changed.
    /// </summary>
    static AccessoryPreset GetRow(long id) => AccessoryPreset.Instance.DictID[User.AccessoryNetwork.AccessoryDict[id].PresetID];

    void ChangeMode(Mode target)
    {
        // Must run while curMode is still DoingLock, because SetLockMode checks for that value
        // when lock mode ends.
        if (curMode == Mode.DoingLock && target != Mode.DoingLock) LockBtnAction();
        curMode = target;
        // The loop below looks up each card's accessory by ID and would throw on a card whose
        // accessory is gone.
        RemoveOutdatedCards();
        Dialogs.HideAccessoryInfoBox();
        dismantlingIDs.Clear();
        // Dismantling takes precedence over the handler from the options. With neither, null is
        // passed and a tap opens the details.
        SetSelect(target == Mode.Dismantling ? (id, _) => ToggleDismantling(id) : args.SelectAction is { } select ? (id, slots) =>
        {
            select(id, slots);
            HighlightCard(id);
        } : null, null);
        foreach (var slot in slotDict.Values)
        {
            slot.IsSelected = false;
            ShowUnselectable(slot);
        }
        var isDismantling = target == Mode.Dismantling;
        resources.Object.ActiveSelf = isDismantling;
        frame.detailsHint.ActiveSelf = HasSide && !isDismantling;
        frame.SetBreakUpActive(args.Mode != Mode.Equip && slotDict.Count > 0);
        frame.ShowMode(frame.breakUpBtn, isDismantling);
        frame.breakUpText.Value = isDismantling ? Tools.GetSystemText(DismantlingCancel) : ChooseText;
        // Needs the new curMode, which decides between the selection count and the owned quantity,
        // and the emptied selection, which brings the yield to zero.
        ShowYield();
    }

    /// <summary>Shows on a card why the player cannot select it in the current mode.</summary>
    void ShowUnselectable(AccessorySlot slot)
    {
        var accessory = storageDict[slot.ID];
        // Being equipped takes precedence over being locked, in the same order as the messages in
        // ToggleDismantling.
        if (curMode == Mode.Dismantling) slot.SetUnselectable(accessory.SabrelID != 0 ? EquippedText : accessory.Lock ? LockedText : null);
        else if (curMode == Mode.Equip)
        {
            // If another slot of the unit holds a given type, other accessories of that type are
            // covered. Those in EquippingIDs are exempt, so what the unit already wears stays
            // selectable.
            var isDouble = !args.EquippingIDs.Contains(slot.ID) && args.EquipTypeLimits.Contains(GetRow(slot.ID).type);
            slot.SetUnselectable(isDouble ? Tools.GetSystemText(TypeDuplicate) : null, Color.Parse("#ff8a73"));
            slot.SetPairIcon(args.EquippingPresetID);
        }
        else slot.SetUnselectable(null);
    }
}
