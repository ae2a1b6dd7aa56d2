/*
 * Lets the player pick a skill for one cheer-up slot from a list that starts with an entry for
 * removing the skill. Show rebuilds the list and selects the slot's present skill, each click goes
 * through SelectSkill, and Confirm writes the selection to the slot before it reports it through
 * UpdateData. Cancelling or closing only hides the dialog, so the slot keeps its skill. OnCreated
 * must have run before Show, because it creates the row list.
 */
namespace Kelto.MainScene;

/// <summary>Dialog in which the player selects the cheer-up skill for one slot.</summary>
public sealed class CheerUpSkillInfoBox : Component
{
    const float HopHeight = 12, HopSeconds = 0.15f;

    [Authored] public CheerUpSkillIcon iconTemplate = null!;
    [Authored] public Image icon = null!;
    [Authored] public Text slotText = null!, nameText = null!, infoText = null!;
    [Authored] public PublicButton confirmButton = null!, cancelButton = null!;
    [Authored] public Button closeButton = null!;

    readonly LatestLoad picture = new();
    Rows<CheerUpSkillIcon> icons = null!;
    CheerUpSkillButton curCheerUpSkillButton = null!;
    CheerUpSkillIcon curCheerUpSkill = null!;

    /// <summary>Called when the player confirms, with the slot and the ID of its new skill. The ID is 0 if the skill was removed.</summary>
    public Action<CheerUpSkillButton, int>? UpdateData { get; set; }

    /// <param name="cheerUpSkillButtons">All cheer-up slots of the team. A skill can be used in one of them only.</param>
    public void Show(CheerUpSkillButton current, CheerUpSkillButton[] cheerUpSkillButtons)
    {
        Object.ActiveSelf = true;
        curCheerUpSkillButton = current;
        slotText.Value = current.name;
        icons.Clear();
        foreach (var row in (IEnumerable<CheerUpSkillPreset?>)[null, .. CheerUpSkillPreset.Instance.Datas])
        {
            var entry = icons.Add();
            // An entry that already has a preset keeps it, which relies on the rows coming in the
            // same order at every Show.
            if (entry.SkillPreset is null) entry.SetPreset(row);
            // The current slot is left out of the search, so its own skill is not marked as held
            // by another slot.
            var holder = row is null ? null : Array.Find(cheerUpSkillButtons, button => button != current && button.presetID == row.ID);
            entry.SetState(row is null ? "" : GetLimitText(row), holder?.name ?? "");
            entry.button.Clicked = () => SelectSkill(entry);
            // The removal row comes first and serves as the fallback; a later row with the slot's
            // ID replaces it. With presetID 5, the selection moves from the removal row to row 5.
            if (row?.ID == current.presetID || row is null) curCheerUpSkill = entry;
        }
        SelectSkill(curCheerUpSkill);
    }

    public void Hide() => Object.ActiveSelf = false;

    protected override void OnCreated()
    {
        icons = new Rows<CheerUpSkillIcon>(iconTemplate);
        closeButton.Clicked = Hide;
        cancelButton.SetBtnListener(Hide);
        confirmButton.SetBtnListener(Confirm);
    }

    static string GetLimitText(CheerUpSkillPreset row)
    {
        // A missing skill list counts as not owning the skill, so the limits below still apply.
        if (User.Player.CheerUpSkillList?.Contains((short)row.ID) == true) return "";
        var level = User.Player.Level < row.unLockLevel ? $"LV{row.unLockLevel}\n" : "";
        var stage = User.StageNetwork.StageDict.Values.Count(static stage => stage.State) < row.unLockStage ? $"第{row.unLockStage}關\n" : "";
        // A skill that is not owned keeps this last word even if both conditions are met. At level
        // 5 with a required level of 10, the text begins with "LV10".
        return $"{level}{stage}限制";
    }

    void SelectSkill(CheerUpSkillIcon entry)
    {
        // Deselecting first matters when the same entry is chosen again, as Show does: it must end
        // up selected.
        curCheerUpSkill.SetSelect(false);
        curCheerUpSkill = entry;
        entry.SetSelect(true);
        nameText.Value = entry.NameText.Value;
        infoText.Value = entry.SkillPreset?.tip ?? "卸下目前裝備中的應援技能。";
        // The angle is set together with the sprite, so the previous picture is not turned while
        // the new one loads.
        picture.Run(entry.Picture, sprite => (icon.Sprite, icon.Transform.LocalAngles) = (sprite, entry.Icon.Transform.LocalAngles)).Forget();
        // Starting from 0 keeps a hop that was cut short from shifting the icon. It then moves up
        // 12 and back down, 0.075 seconds each way.
        icon.Rect.AnchoredPosition = icon.Rect.AnchoredPosition with { Y = 0 };
        icon.Rect.SlideYTo(HopHeight, HopSeconds / 2).Repeat(2, backAndForth: true);
    }

    void Confirm()
    {
        var id = curCheerUpSkill.SkillPreset?.ID ?? 0;
        curCheerUpSkillButton.SetData(id, canBeAdd: true);
        Hide();
        UpdateData?.Invoke(curCheerUpSkillButton, id);
    }
}
