namespace Kelto.MainScene;

/// <summary>The steps of a unit's reform.</summary>
public sealed class ReformUI : UnitPage
{
    [Authored] public ReformStep[] steps = null!;
    [Authored] public Button ResetReformBtn = null!;
    [Authored] public Text keys = null!;

    static SystemUI Dialogs => SystemUI.GetInstance()!;

    int Keys => User.ItemNetwork.GetItemQuantity(ConstData.REFORM_RESET_ITEM_ID);

    protected override void OnCreated() => ResetReformBtn.Clicked = () => Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.ResetReform), Tools.GetSystemText(SystemText.ResetReformMsg), () => Reset().Forget());

    protected override void Refresh()
    {
        if (Unit.sabrel is not { } unit) return;
        var rows = ReformPreset.Instance.GetReformPresetsBySBPresetID(unit.PresetID);
        foreach (var (index, step) in steps.Index())
        {
            var row = rows.ElementAtOrDefault(index);
            step.Show(index + 1, row, unit, () => Page.m_characterToolUIView.reformContent.Open(unit, row!, index + 1));
        }
        ResetReformBtn.Interactable = unit.ReformState != 0;
        keys.Value = $"{Keys}";
    }

    async Task Reset()
    {
        var name = Unit.sbPreset.name;
        if (Keys == 0) Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.ReformResetItemNotEnough));
        else if (await LoadUI.Cover(() => User.SabrelNetwork.ReformRollBackSB(new ReformRollBackRequest { ReformSBID = Unit.sabrel!.ID })) && !IsDestroyed)
        {
            Page.Refresh();
            Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.ResetReformSucceed), string.Format(Tools.GetSystemText(SystemText.ResetReformSucceedMsg), name));
        }
    }
}
