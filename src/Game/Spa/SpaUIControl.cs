using Kelto.MainScene;
using Kelto.Networking;
using static Kelto.ShortcutMenuUI;

namespace Kelto.SpaScene;

/// <summary>Main screen of the spa. The player selects the resting units, unlocks slots and shortens the rest with tickets.</summary>
public sealed class SpaUIControl : UIControl<SpaUI>
{
    const int Ticket = ConstData.RECOVER_FATIGUE_ITEM_ID, UnlockTicket = ConstData.SPA_UNLOCK_SLOT_ITEM_ID;

    [Authored] public SpaUI spaUIView = null!;

    /// <summary>Selection that is not saved yet: number of the slot and ID of its unit. The ID is 0 for a free slot and -1 for a locked one.</summary>
    Dictionary<int, long> selectSpa = [];
    float elapsedTime;

    protected override SpaUI View => spaUIView;

    static SpaNetwork SlotData => User.SpaNetwork;

    static TutorialActionControl? Lessons => TutorialControlManager.Instance?.ActionControl;

    static SpaManager Manager => SpaManager.GetInstance()!;

    int SelectedCount => selectSpa.Values.Count(static id => id > 0);

    int UnlockedCount => selectSpa.Values.Count(static id => id >= 0);

    /// <summary>
    /// Minimum number of units that the player must select. In the tutorial, it is the number of companions that must rest. Later, it is 0 if units are resting
    /// now, so that the player can end their rest, and 1 if no unit is resting.
    /// </summary>
    static int MinSelected => !TutorialAccessControl.HasPassSpa() ? TutorialJustStartedControl.RequiredSpaUnits : SlotData.GetSpaSBIDList().Count > 0 ? 0 : 1;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        base.Initialize(rootUIObject, rootUITopObject);
        TutorialControlManager.Instance?.AccessControl.InitBlocker(TutorialAccessType.SpaReturn, spaUIView.m_returnButton.Object, spaUIView.m_returnButton.Get<Image>()!);
    }

    public override void ShowUI(EventArgs? e)
    {
        ShortcutSceneManager.GetInstance()?.SetButtonState(ButtonType_Bottom.SpaButton);
        base.ShowUI(e);
        SetResourceUI().Forget();
    }

    public override void HideUI(Action? completeAction)
    {
        Dialogs.m_resourcesUIControl.RemoveAllResourceObjs();
        base.HideUI(completeAction);
    }

    /// <summary>Reacts to a tap on a slot: opens the ticket dialog for a resting unit, the unit list for a free slot, or the dialog to unlock a slot.</summary>
    public void SelectSlot(int slot)
    {
        switch (SlotData.SpaRoomList.GetValueOrDefault(slot, -1))
        {
            case > 0 and var id: OpenUseItemSpaUI(slot, id); break;
            case 0: AddSpaSBID(); break;
            default: AskToUnlock(); break;
        }
    }

    public void OnLongPress(int slot)
    {
        switch (SlotData.SpaRoomList.GetValueOrDefault(slot, -1))
        {
            case > 0 and var id: ShowUnit(id, spaUIView.UpdateSpaSlot); break;
            case 0: AddSpaSBID(); break;
        }
    }

    /// <summary>Opens the list in which the player selects the resting units.</summary>
    public void AddSpaSBID()
    {
        if (!Manager.IsInitDone) return;
        selectSpa = new(SlotData.SpaRoomList);
        Manager.OpenUI(Manager.characterListUIControl!, new CharacterListUIEventArgs(CallCharacterUI.Spa)
        {
            OnClickAction = SelectAction,
            OnLongPressAction = static (id, _) => ShowUnit(id, static () => CharacterListUIControl.GetInstance()?.RefreshInfo()),
            ReturnBtnAction = () => Manager.OpenUI(this, null),
            isCheckButtomActive = true,
            OKAction = () => SpaSlotSet().Forget(),
            CancelAction = ClearSelectSpa,
            isShowSelectSpa = true,
            selectSpa = selectSpa,
            isShowSelectedInfo = true,
            SelectedInfoTitle = "入座人數",
            curMemberCount = SelectedCount,
            maxMemberCount = UnlockedCount,
            leastMemberCount = MinSelected,
        });
        Lessons?.OnSpaSelectionUIOpen();
    }

    protected override void OnUpdate()
    {
        if ((elapsedTime += Clock.Delta) < 1) return;
        elapsedTime %= 1;
        if (spaUIView.IsVisible()) spaUIView.UpdateRest();
        else if (Manager.characterListUIControl is { } list && Manager.nowShowUI == list) list.UpdateFatigue();
    }

    /// <summary>Opens the details of a unit, unless the tutorial blocks this.</summary>
    /// <param name="onReturn">Runs when the player returns from the details.</param>
    static void ShowUnit(long id, Action onReturn)
    {
        if (TutorialControlManager.Instance?.AccessControl is { } accessControl && !accessControl.HasAccess(TutorialAccessType.SpaLongPress))
            accessControl.OnAccessDenied(TutorialAccessType.SpaLongPress);
        else ButtonFunctionTools.OpenCharacterTool(id, onReturn);
    }

    void SelectAction(long id, Dictionary<long, CharacterSlot> cards)
    {
        var card = cards[id];
        if (card.IsSelected)
        {
            selectSpa[card.SelectedIndex] = 0;
            card.IsSelected = false;
            card.SetSelectedIndex(-1);
        }
        else if (SelectedCount < UnlockedCount)
        {
            var freeSlot = selectSpa.Where(static freeSlot => freeSlot.Value == 0).Min(static freeSlot => freeSlot.Key);
            selectSpa[freeSlot] = id;
            card.SetSelectedIndex(freeSlot);
            card.IsSelected = true;
        }
        else Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.SlotFull));
        Manager.characterListUIControl!.UpdateSlotAmountInfo(SelectedCount, UnlockedCount);
    }

    void ClearSelectSpa(Dictionary<long, CharacterSlot> cards)
    {
        foreach (var slot in selectSpa.Where(static slot => slot.Value > 0).Select(static slot => slot.Key).ToList()) selectSpa[slot] = 0;
        Manager.characterListUIControl!.SetSelectedSpa(true, selectSpa);
        Manager.characterListUIControl.UpdateSlotAmountInfo(SelectedCount, UnlockedCount);
    }

    async Task SpaSlotSet()
    {
        if (!await LoadUI.Cover(() => SlotData.SpaSlotSet(selectSpa)) || IsDestroyed || Manager.nowShowUI != Manager.characterListUIControl) return;
        Manager.OpenUI(this, null);
        if (SelectedCount > 0) AudioController.Instance?.PlaySE("bath_water").Forget();
        Lessons?.OnBackToSpaUI();
    }

    void OpenUseItemSpaUI(int slot, long id)
    {
        var box = Dialogs.useItemSpaUI;
        box.Open(id, amount => Use(amount).Forget(), AddSpaSBID, true);
        Lessons?.OnSpaUseItemUIOpen();

        async Task Use(int amount)
        {
            if (!User.ItemNetwork.IsGmControlItem(Ticket) && !await LoadUI.Cover(() => SlotData.SpaUseItem(slot, id, Ticket, amount))) return;
            box.Close();
            AudioController.Instance?.PlaySE("knead").Forget();
            Lessons?.OnSpaUseItemUIDone(id, amount);
            if (!IsDestroyed) Refresh();
        }
    }

    void AskToUnlock()
    {
        var owned = User.ItemNetwork.GetItemQuantity(UnlockTicket);
        if (owned < 1) Dialogs.OpenDialogMini("養劍擴充券不足");
        else Dialogs.OpenDialog2Button("多一個位子", $"請貓讓開，要用掉一張養劍擴充券。\n\n{owned} → {owned - 1}", () => Unlock().Forget());
    }

    /// <summary>Unlocks the first locked slot, no matter which locked slot the player has tapped.</summary>
    async Task Unlock()
    {
        var lockedSlot = SlotData.SpaRoomList.Where(static lockedSlot => lockedSlot.Value < 0).Select(static lockedSlot => lockedSlot.Key).DefaultIfEmpty(1).Min();
        await LoadUI.Cover(() => SlotData.SpaUnlockSlot(lockedSlot));
        if (IsDestroyed) return;
        Refresh();
        spaUIView.ShowSlot(lockedSlot);
    }

    void Refresh()
    {
        Dialogs.m_resourcesUIControl.RefreshInfo();
        spaUIView.UpdateSpaSlot();
    }

    async Task SetResourceUI()
    {
        var currencyBar = Dialogs.m_resourcesUIControl;
        currencyBar.RemoveAllResourceObjs();
        await Task.WhenAll(
            currencyBar.AddResourceObj(SpoilType.Item, UnlockTicket, TutorialAccessType.ResourcesPlus_SpaSlotTicket, null, static () => ButtonFunctionTools.OpenShopUI(ShopPreset.SpaTickets, null)),
            currencyBar.AddResourceObj(SpoilType.Item, Ticket, TutorialAccessType.ResourcesPlus_SpaTicket, null, static () => ButtonFunctionTools.OpenShopUI(ShopPreset.SpaTickets, null)));
        if (!IsDestroyed && IsVisible()) currencyBar.OpenResourcesUI();
    }
}
