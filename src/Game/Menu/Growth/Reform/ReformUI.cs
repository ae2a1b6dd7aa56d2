/*
 * Draws a unit's reform steps from its preset rows and handles the reset of the latest one.
 * Refresh rebuilds the whole tab from the unit's current state, and a tap on a step opens the
 * reform content view. A reset runs from AskToReset through a confirmation window to Reset, which
 * sends the request, refreshes the page and then opens the result with the stats read beforehand.
 */
namespace Kelto.MainScene;

/// <summary>Tab with the reform steps of a unit. In each step, the player selects one of several options, which changes the unit's stats permanently.</summary>
public sealed class ReformUI : UnitPage
{
    [Authored] public ReformStep[] steps = null!;
    [Authored] public Button ResetReformBtn = null!;
    [Authored] public Text keys = null!;

    int Keys => User.ItemNetwork.GetItemQuantity(ConstData.REFORM_RESET_ITEM_ID);

    protected override void OnCreated() => ResetReformBtn.Clicked = AskToReset;

    protected override void Refresh()
    {
        if (Unit.sabrel is not { } unit) return;
        var rows = ReformPreset.Instance.GetReformPresetsBySBPresetID(unit.PresetID);
        foreach (var (index, step) in steps.Index())
        {
            // Null when the unit has fewer preset rows than there are step widgets; Show then
            // displays the step as not open.
            var row = rows.ElementAtOrDefault(index);
            step.Show(index + 1, row, unit, () => Page.m_characterToolUIView.reformContent.Open(unit, row!, index + 1));
        }
        ResetReformBtn.Interactable = unit.ReformState != 0;
        keys.Value = $"{Keys}";
    }

    /// <summary>Asks the player to confirm the reset of the last reform step. The dialog says what the unit loses.</summary>
    void AskToReset()
    {
        if (Keys == 0)
        {
            Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.ReformResetItemNotEnough));
            return;
        }
        // The reset button is disabled at ReformState 0, so the index ReformState - 1 below starts
        // at 0 or higher.
        var unit = Unit.sabrel!;
        var text = Tools.GetSystemText(SystemText.ResetReformMsg);
        if (ReformContentsPreset.Instance.Find(unit.ReformContentArray[unit.ReformState - 1]) is { } last)
            text += $"\n{Tools.GetSystemText(SystemText.Reform)}.{unit.ReformState}「{last.name}」會消失：{ReformTexts.GetPlainText(last)}\n用掉的材料和銅錢不會退還。";
        // A temporary unit with one step fewer tells how many accessory slots would remain,
        // without changing the real unit.
        if (new Sabrel { ReformState = unit.ReformState - 1 }.AccessoryUnlockedSlotCount < unit.AccessoryUnlockedSlotCount)
            text += "\n一個飾品欄會關閉，戴在那裡的飾品會卸下。";
        View.window.Open(new GrowthConfirmation(Tools.GetSystemText(SystemText.ResetReform), text) { Changes = [(ConstData.REFORM_RESET_ITEM_ID, -1)] }, () => Reset().Forget());
    }

    async Task Reset()
    {
        // Read before the request, because the step to highlight and the old stats belong to the
        // state before the reset. With ReformState 3, the lost step is steps[2].
        var (unit, lost, values) = (Unit.sabrel!, steps[Unit.sabrel!.ReformState - 1], GrowthResult.GetStats(Unit.sabrel!));
        if (!await LoadUI.Cover(() => User.SabrelNetwork.ReformRollBackSB(new ReformRollBackRequest { ReformSBID = unit.ID })) || IsDestroyed) return;
        Page.Refresh();
        var text = string.Format(Tools.GetSystemText(SystemText.ResetReformSucceedMsg), Unit.sbPreset.name);
        await LoadUI.Cover(() => View.result.Prepare(Unit.cgName));
        // The tab may have been hidden while the picture loaded; the result is then not opened.
        if (Object.ActiveInHierarchy)
            View.result.Open(new GrowthResultData(Tools.GetSystemText(SystemText.ResetReformSucceed), text, values) { ChangedPart = lost }, Unit.sabrel!);
    }
}
