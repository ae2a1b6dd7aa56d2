/*
 * Collects accessories in dismantlingIDs, previews their yield and sends them to the server.
 * ToggleDismantling changes the selection and ShowYield redraws its numbers and totals.
 * OpenCheckBox handles the selection and DismantleOne a single accessory from the info box; both
 * pass through a check box to ConfirmDismantling and then Dismantle. Ownership is checked again
 * along the way, because the lookups throw for an accessory that is gone.
 */
using static Kelto.SystemText;

namespace Kelto.MainScene;

// Dismantling: the player selects accessories and receives coins and ore for them.
public sealed partial class AccessoryListUI
{
    const int selectableMax = ConstData.DISMANTLING_SELECTABLE_MAX, MinRareRarity = 4;

    /// <summary>Panel with the coins and ore that the player will receive for the selected accessories.</summary>
    [Authored] public DismantlingPanel resources = null!;

    /// <summary>IDs of the accessories selected for dismantling, in the order of selection.</summary>
    readonly List<long> dismantlingIDs = [];

    /// <summary>
    /// Adds up the table values per ID, so two accessories worth 100 coins and 2 ore each yield 200
    /// and 4. An empty selection yields zeros. The player must still own each accessory, because
    /// GetRow looks it up.
    /// </summary>
    static AccessoryResource GetYield(IEnumerable<long> ids)
    {
        var rows = ids.Select(static id => DismantlingPreset.Instance.DictID[GetRow(id).dismantling]).ToList();
        return new AccessoryResource(rows.Sum(static row => row.coin), rows.Sum(static row => row.ore));
    }

    void ToggleDismantling(long id)
    {
        var accessory = storageDict[id];
        if (accessory.SabrelID != 0) Dialogs.OpenDialogMini(Tools.GetSystemText(AccessoryIsInEquip));
        else if (accessory.Lock) Dialogs.OpenDialogMini(Tools.GetSystemText(Locked));
        else if (dismantlingIDs.Remove(id)) slotDict[id].IsSelected = false;
        else if (dismantlingIDs.Count == selectableMax) Dialogs.OpenSystemRemindUI(Tools.GetSystemText(ChoosableAccessoryCountReachesLimit));
        else
        {
            dismantlingIDs.Add(id);
            slotDict[id].IsSelected = true;
        }
        ShowYield();
    }

    void ShowYield()
    {
        // Numbers the cards from 1 again after each change: if the first of three is deselected,
        // the other two become 1 and 2.
        foreach (var (index, id) in dismantlingIDs.Index()) slotDict[id].SetSelectedIndex(index + 1);
        if (curMode == Mode.Dismantling) frame.SetSlotAmountInfo(true, Tools.GetSystemText(DismantlingCount), dismantlingIDs.Count, selectableMax);
        else frame.SetSlotAmountInfo(true, Tools.GetSystemText(OwnedQuantity), slotDict.Count, User.Player.TotalAccessorySlotsAmount);
        resources.Show(GetYield(dismantlingIDs));
    }

    void ResetDismantling()
    {
        // The cards must be reset before the list is cleared, because the list tells which ones
        // are selected.
        foreach (var id in dismantlingIDs) slotDict[id].IsSelected = false;
        dismantlingIDs.Clear();
        ShowYield();
    }

    void OpenCheckBox()
    {
        dismantlingIDs.RemoveAll(id => !storageDict.ContainsKey(id));
        if (dismantlingIDs.Count == 0)
        {
            Dialogs.OpenDialogMini(Tools.GetSystemText(NotChoiceDismantlingAccessory));
            return;
        }
        var box = Dialogs.dismantlingCheckUI;
        box.OpenCheckBox_Accessory(dismantlingIDs, id =>
        {
            // The check prevents a repeated call for the same ID from selecting the accessory
            // again.
            if (dismantlingIDs.Contains(id)) ToggleDismantling(id);
            // The confirmation gets a copy, because dismantlingIDs is cleared while Dismantle
            // still works with its list.
            box.SetResourcesText(GetYield(dismantlingIDs));
        }, () => ConfirmDismantling([.. dismantlingIDs]), GetYield(dismantlingIDs));
    }

    void DismantleOne(long id)
    {
        if (!storageDict.ContainsKey(id))
        {
            Dialogs.HideAccessoryInfoBox();
            DestroySlot(id);
        }
        else if (storageDict[id].SabrelID != 0) Dialogs.OpenDialogMini(Tools.GetSystemText(AccessoryIsInEquip));
        else if (storageDict[id].Lock) Dialogs.OpenDialogMini(Tools.GetSystemText(Locked));
        else Dialogs.dismantlingCheckUI.OpenCheckBox_Accessory(DismantlingPreset.Instance.DictID[GetRow(id).dismantling], () =>
        {
            Dialogs.HideAccessoryInfoBox();
            ConfirmDismantling([id]);
        });
    }

    /// <summary>Dismantles accessories. If one of them is rare or upgraded, the player must confirm it first.</summary>
    void ConfirmDismantling(List<long> ids)
    {
        // Accessories can disappear while a box is open. This changes the passed list, so callers
        // hand over one of their own.
        ids.RemoveAll(id => !storageDict.ContainsKey(id));
        if (ids.Count == 0) return;
        // Either condition is enough: rarity 3 with Level 1 is named, rarity 3 with Level 0 is
        // not. Distinct names a kind only once.
        var rare = ids.Where(id => GetRow(id).rarity >= MinRareRarity || storageDict[id].Level > 0).Select(static id => GetRow(id).name).Distinct().ToList();
        if (rare.Count == 0) Dismantle(ids).Forget();
        else Dialogs.OpenDialog2Button(Tools.GetSystemText(CheckDismantling), $"{string.Join('、', rare)}\n{Tools.GetSystemText(CheckDismantlingMsg)}", () => Dismantle(ids).Forget());
    }

    async Task Dismantle(List<long> ids)
    {
        // Computed before the request, while GetRow can still find the accessories.
        var yield = GetYield(ids);
        if (await LoadUI.Cover(() => User.AccessoryNetwork.AccessoryDismantling(ids)) is null) return;
        // Listeners, including this list's DestroySlot, are told about each accessory even if the
        // list was destroyed during the request. Only the redrawing below depends on it.
        foreach (var id in ids) await User.UserNetworkEvent.RemoveAccessory.Notify(id);
        if (IsDestroyed) return;
        // Emptied before the refresh, so that ShowYield doesn't look up cards that are gone.
        dismantlingIDs.Clear();
        await UpdateUI();
        if (Object.ActiveInHierarchy) SetUpFrame();
        List<Spoil> rewards = [];
        // A resource with an amount of 0 is left out of the rewards.
        if (yield.coin > 0) rewards.Add(new Spoil(SpoilType.Currency, (int)Currency.Coin, yield.coin));
        if (yield.ore > 0) rewards.Add(new Spoil(SpoilType.Currency, (int)Currency.Ore, yield.ore));
        Dialogs.OpenSpoilUI(rewards, null, SpoilUI.SpoilGetType.Item);
    }

    /// <summary>Coins and ore that the player receives for dismantled accessories.</summary>
    public readonly record struct AccessoryResource(int coin, int ore);
}
