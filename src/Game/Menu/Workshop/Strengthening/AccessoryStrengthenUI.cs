/*
 * Lets the player build a list of materials for one target accessory and starts the strengthening.
 * DoSelect and AutoSelect change fertilizerIDs, and UpdateSelection then drops unusable IDs,
 * renumbers the cards and stores the level the target would reach, which in turn limits further
 * selection. DoStrengthen passes the list to the confirmation dialog, whose callback Finish
 * removes the consumed cards, refreshes the screen and plays the animation. Code that changes
 * fertilizerIDs must call UpdateSelection afterwards, or the numbers, button and reached level
 * become outdated.
 */
using static Kelto.SystemText;

namespace Kelto.MainScene;

/// <summary>Screen in which the player selects accessories that are consumed to strengthen another one.</summary>
public sealed class AccessoryStrengthenUI : StorageUIBase<Accessory, AccessorySlot, AccessoryStrengthenUIControl>
{
    const int MAX_LEVEL = ConstData.ACCESSORY_MAX_LEVEL, MAX_SELECT = ConstData.STRENGTHEN_SELECTABLE_MAX, MaxAutomaticRarity = 3;

    [Authored] public StrengthenTarget target = null!;
    [Authored] public Button m_selectBtn = null!, m_cancelBtn = null!;

    /// <summary>IDs of the accessories to consume, in the order of selection.</summary>
    readonly List<long> fertilizerIDs = [];
    FilterSet rarities = null!, strengths = null!;
    long strengthenID;
    /// <summary>
    /// Level that the target would reach with the current selection. Only UpdateSelection sets it,
    /// and it keeps its last value while there is no target.
    /// </summary>
    int reachedLevel;

    protected override Dictionary<long, Accessory> storageDict => User.AccessoryNetwork.AccessoryDict;

    protected override IComparer<AccessorySlot> Comparer => new AccessorySlotComparer(rules.Sort.Type, rules.Sort.Order);

    /// <summary>The accessory to strengthen; null if the player no longer owns it.</summary>
    Accessory? Target => storageDict.GetValueOrDefault(strengthenID);

    /// <summary>Sets the accessory to strengthen. The screen shows it after the next refresh.</summary>
    public void SetStrengthenID(long id) => strengthenID = id;

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        // The selection is cleared and the confirmation dialog closed together with the screen, so
        // that neither outlives it.
        CancelAllSelected();
        uiControl.strengthenCheckUI.Hide(false);
        base.Hide(FadeOut, duration, completeAction);
    }

    protected override void SetInitOption()
    {
        rules.AddSortLabel(Rarity, SortType.Rarity);
        rules.AddSortLabel(Level, SortType.Level);
        rules.AddSortLabel(GetTime, SortType.Time);
        // Sort in ascending order by default, so that the least valuable accessories come first.
        rules.Sort.SetDefaultOrder(1);
        rarities = rules.AddRarityFilter();
        strengths = rules.AddStrengthFilter();
        User.UserNetworkEvent.RemoveAccessory.Register(DestroySlot);
        Dialogs.accessoryInfoBoxUI.Closed.Register(UpdateCards);
        // A locked accessory cannot be consumed.
        Dialogs.accessoryInfoBoxUI.LockChanged.Register(_ => UpdateCards());
        SetSelect(null, (id, _) => OpenInfoBox(id));
        target.strengthenBtn.SetBtnListener(DoStrengthen);
        m_selectBtn.Clicked = AutoSelect;
        m_cancelBtn.Clicked = CancelAllSelected;

        void UpdateCards()
        {
            // The info box events stay registered while this screen is hidden, so a refresh only
            // runs if the screen is visible.
            if (Object.ActiveInHierarchy) UpdateUI().Forget();
        }
    }

    protected override void SetExclusiveUI()
    {
        frame.titleText.Value = Tools.GetSystemText(AccessoryStrengthen);
        frame.SetReturnButtonAction(uiControl.Return);
        frame.SetTopToggleActive(false);
        frame.SetRemoveMemberActive(false, null);
        frame.SetBreakUpActive(false);
        frame.InfoBtn.Object.ActiveSelf = false;
        SetCheckButtom(false, null, null);
        UpdateSelection();
    }

    protected override bool IsWanted(AccessorySlot slot) => CanUse(slot.ID) && rarities.AllowsRarity(GetRow(slot.ID).rarity)
        && strengths.AllowsStrength(storageDict[slot.ID].Level >= MAX_LEVEL);

    /// <summary>
    /// A refresh may follow a lock or a removal, so the selection is checked again for accessories
    /// that can no longer be used.
    /// </summary>
    protected override void OnRefreshed() => UpdateSelection();

    protected override void DoSelect(long id)
    {
        // The selection stays fixed while the hammering animation runs.
        if (target.IsHammering) return;
        // Removal comes before the limits, so a selected card can still be deselected when the
        // list is full or the maximum level is reached. The remaining cases each refuse a new
        // material with their own message.
        if (fertilizerIDs.Remove(id)) slotDict[id].IsSelected = false;
        else if (storageDict[id].SabrelID != 0) Dialogs.OpenDialogMini(Tools.GetSystemText(CannotChooseInEquipAccessory));
        else if (Target is { Level: >= MAX_LEVEL }) Dialogs.OpenDialogMini(Tools.GetSystemText(AccessoryIsLevelMax));
        else if (reachedLevel >= MAX_LEVEL) Dialogs.OpenDialogMini(Tools.GetSystemText(MaterialExpEnough));
        else if (fertilizerIDs.Count == MAX_SELECT) Dialogs.OpenDialogMini(string.Format(Tools.GetSystemText(MaxChoosableMaterial), MAX_SELECT));
        else SelectMaterial(id);
        UpdateSelection();
    }

    AccessoryPreset GetRow(long id) => AccessoryPreset.Instance.DictID[storageDict[id].PresetID];

    /// <summary>Returns true if the accessory can be consumed: it is neither locked nor equipped, and is not the one to strengthen.</summary>
    bool CanUse(long id) => id != strengthenID && storageDict.GetValueOrDefault(id) is { Lock: false, SabrelID: 0 };

    /// <summary>
    /// Checks no limits and does not refresh the display; the caller does both. The ID must have a
    /// card in slotDict.
    /// </summary>
    void SelectMaterial(long id)
    {
        fertilizerIDs.Add(id);
        slotDict[id].IsSelected = true;
    }

    void UpdateSelection()
    {
        // ToList makes a copy, because the loop removes entries from the list that the query
        // reads.
        foreach (var id in fertilizerIDs.Where(id => !CanUse(id)).ToList())
        {
            fertilizerIDs.Remove(id);
            // The card may already be gone if the accessory was removed.
            slotDict.GetValueOrDefault(id)?.IsSelected = false;
        }
        // Numbers count from 1 and close gaps: if the second of three cards is deselected, the
        // third becomes number 2.
        foreach (var (index, id) in fertilizerIDs.Index()) slotDict[id].SetSelectedIndex(index + 1);
        frame.SetSlotAmountInfo(true, "材料", fertilizerIDs.Count, MAX_SELECT);
        target.strengthenBtn.SetBtnState(fertilizerIDs.Count > 0 ? PublicButton.ButtonState.Highlight : PublicButton.ButtonState.Disable);
        // The last argument is the filled share of the selection, from 0 for none to 1 for
        // MAX_SELECT. The cast comes before the division, which would otherwise drop the fraction.
        if (Target is { } accessory)
            reachedLevel = target.Show(accessory, fertilizerIDs.Sum(GetFertilizerExp), (float)fertilizerIDs.Count / MAX_SELECT);
    }

    /// <summary>
    /// The value depends on the material's rarity and level; experience gained within the current
    /// level is not passed on.
    /// </summary>
    int GetFertilizerExp(long id)
        => AccessoryExpMultiplierPreset.Instance.DictID[1].Worth(AccessoryExpToLvPreset.Instance.DictID[GetRow(id).rarity], storageDict[id].Level);

    void CancelAllSelected()
    {
        foreach (var id in fertilizerIDs) slotDict.GetValueOrDefault(id)?.IsSelected = false;
        fertilizerIDs.Clear();
        UpdateSelection();
    }

    /// <summary>
    /// Selects common accessories without experience, the lowest rarity and then the oldest first, until the maximum level or number is reached.
    /// </summary>
    void AutoSelect()
    {
        // Starts from an empty selection. This also recalculates reachedLevel without materials,
        // which the loop below relies on.
        CancelAllSelected();
        if (Target is { Level: >= MAX_LEVEL })
        {
            Dialogs.OpenDialogMini(Tools.GetSystemText(AccessoryIsLevelMax));
            return;
        }
        // Creation time decides between equal rarities, and style and element only settle what is
        // still tied.
        var plain = slotDict.Keys.Where(id => CanUse(id) && storageDict[id].Exp == 0 && GetRow(id).rarity <= MaxAutomaticRarity)
            .OrderBy(id => GetRow(id).rarity).ThenBy(id => storageDict[id].CreateTime).ThenBy(id => GetRow(id).style).ThenBy(id => GetRow(id).fiveElements).ToList();
        if (plain.Count == 0) Dialogs.OpenDialogMini(Tools.GetSystemText(NoAutoChoosableMaterial));
        // TakeWhile is evaluated before each step, so UpdateSelection has to run inside the loop
        // to keep reachedLevel current. The accessory that reaches the maximum is still selected:
        // if the third one does, the loop ends with three.
        foreach (var id in plain.Take(MAX_SELECT).TakeWhile(_ => reachedLevel < MAX_LEVEL))
        {
            SelectMaterial(id);
            UpdateSelection();
        }
        // Sort the selected accessories by their positions in the list, because the numbers on their cards follow this order.
        fertilizerIDs.Sort((one, other) => slotDict[one].Transform.SiblingIndex - slotDict[other].Transform.SiblingIndex);
        // Needed again after sorting, to write the new numbers on the cards.
        UpdateSelection();
    }

    void DoStrengthen() => uiControl.OpenStrengthenCheckUI(strengthenID, fertilizerIDs, Finish);

    /// <summary>
    /// Runs only after a successful request. It notifies listeners of each consumed accessory in
    /// turn, working on a copy because the list can change during the waits.
    /// </summary>
    async Task Finish(Accessory before)
    {
        foreach (var id in fertilizerIDs.ToList()) await User.UserNetworkEvent.RemoveAccessory.Notify(id);
        if (IsDestroyed) return;
        fertilizerIDs.Clear();
        await UpdateUI();
        // The player may have left the screen during the refresh. The old level and experience are
        // passed because the target already holds the new ones.
        if (Object.ActiveInHierarchy) target.PlayAnimation(before.Level, before.Exp);
    }

    void OpenInfoBox(long id) => Dialogs.ShowAccessoryInfoBox(storageDict[id], AccessoryInfoBoxUI.InfoBoxMode.Strengthen, storageDict[id].SabrelID);
}
