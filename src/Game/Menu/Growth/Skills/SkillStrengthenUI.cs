/*
 * Shows one of three skills of a unit with its texts, level lights and upgrade cost, and carries
 * out the upgrade. The selected index is shared state: the toggles change it through Select, and
 * Find turns it into a Skill snapshot from which the display is filled. An upgrade passes from
 * AskToStrengthen through a confirmation to Strengthen, which sends the request and plays the
 * animation. The page is refreshed only when that animation calls back, so the old level stays
 * visible until then.
 */
using System.Text.RegularExpressions;

namespace Kelto.MainScene;

/// <summary>Tab in which the player upgrades the skills of a unit.</summary>
public sealed partial class SkillStrengthenUI : UnitPage
{
    const float LightSize = 2.4f, LightSeconds = 0.4f;

    /// <summary>
    /// The position in this array is the skill index, and it must match the order in types and in
    /// Find: 0 passive, 1 weapon, 2 ultimate.
    /// </summary>
    static readonly SystemText[] kinds = [SystemText.PassiveSkill, SystemText.WeaponSkill, SystemText.UltimateSkill];
    static readonly Color lit = new(0.94f, 0.84f, 0.61f), unlit = new(1, 1, 1, 0.15f);
    static readonly StrengthenSkillType[] types = [StrengthenSkillType.Passive, StrengthenSkillType.Weapon, StrengthenSkillType.Ultimate];

    [Authored] public List<Toggle> m_skillBarToggleList = [];
    [Authored] public SkillIcon[] skillIcons = null!;
    [Authored] public Text skillName = null!, kind = null!, level = null!, m_infoText = null!, costTitle = null!;
    [Authored] public Image icon = null!;

    /// <summary>One light for each level of the skill. The reached levels are lit.</summary>
    [Authored] public Image[] lights = null!;
    [Authored] public ScrollView m_scrollRect = null!;
    [Authored] public MaterialSlot material = null!;
    [Authored] public Button m_openConfirmUIButton = null!, explainButton = null!;

    readonly LatestLoad picture = new();
    Rows<MaterialSlot>? materials;
    /// <summary>
    /// Index of the selected skill. It survives a Refresh, so the same skill stays open after an
    /// upgrade.
    /// </summary>
    int m_nowSkillIndex;

    /// <summary>Data of a skill at its current level, and the cost of the next level.</summary>
    sealed record Skill(string Name, string Tip, string MaxLevelTip, string Icon, int Level, int MaxLevel, bool HasNext, SkillLevelUpRequirementPreset? Cost);

    /// <summary>Finds values that are the same at the next level ("10→10"), to remove the arrow and the second number.</summary>
    [GeneratedRegex("<color=#FFEEC0>([^<]*)</color>→<color=#FFA956>\\1</color>")]
    private static partial Regex Unchanged();

    protected override void OnCreated()
    {
        materials = new Rows<MaterialSlot>(material);
        // Only the toggle that is switched on selects a skill; the one switched off at the same
        // time is ignored.
        foreach (var (index, bar) in m_skillBarToggleList.Index()) bar.Changed = isOn =>
        {
            if (isOn) Select(index);
        };
        m_openConfirmUIButton.Clicked = AskToStrengthen;
        explainButton.Clicked = () => ShowExplanation(skillName.Value, Find(m_nowSkillIndex).MaxLevelTip);
    }

    protected override void ResetSelection() => m_nowSkillIndex = 0;

    protected override void Refresh()
    {
        foreach (var (index, skillIcon) in skillIcons.Index()) skillIcon.Show(Find(index).Icon);
        Select(m_nowSkillIndex);
    }

    void Select(int index)
    {
        // Scrolls back to the top only for a different skill, so that a refresh of the same skill
        // keeps the reading position.
        if (m_nowSkillIndex != index) m_scrollRect.Position = Vector2.UnitY;
        m_nowSkillIndex = index;
        foreach (var (other, bar) in m_skillBarToggleList.Index()) bar.SetQuietly(other == index);
        var skill = Find(index);
        (skillName.Value, kind.Value) = (skill.Name, Tools.GetSystemText(kinds[index]));
        level.Value = skill.HasNext ? $"LV. {skill.Level} <color=#FFA956>→ {skill.Level + 1}</color>" : $"LV. {skill.Level}";
        // Below the maximum level, the text of the highest level follows the current one. At the
        // maximum they would describe the same level, so only the current text is shown.
        m_infoText.Value = TermPreset.Instance.Mark(skill.HasNext ? $"{skill.Tip}\n\n<color=#FBF1DC>練到最高一級</color>\n{skill.MaxLevelTip}" : skill.Tip);
        picture.Run(AddressableTools.LoadAssetSpriteAsync(skill.Icon), sprite => icon.Sprite = sprite).Forget();
        foreach (var (step, light) in lights.Index())
        {
            // A skill at level 3 of 5 shows five lights with the first three lit; lights beyond
            // the maximum level are hidden.
            light.Object.ActiveSelf = step < skill.MaxLevel;
            light.Color = step < skill.Level ? lit : unlit;
        }
        costTitle.Value = skill.HasNext ? "消耗材料" : "已經練到最高一級。";
        // A skill without a cost row gets empty lists, which leaves no materials to display.
        // HasNext is therefore tested separately below, so the button stays disabled at the
        // maximum level whatever Fill returns.
        var canPay = MaterialSlot.Fill(materials!, skill.Cost?.material ?? [], skill.Cost?.quantity ?? []);
        m_openConfirmUIButton.Interactable = canPay && skill.HasNext;
    }

    Skill Find(int index)
    {
        var unit = Unit.sabrel!;
        return index switch
        {
            0 => Of(Unit.passiveSkillPreset!, unit.PassiveSkillLevel),
            1 => Of(Unit.weaponSkillPreset!, unit.WeaponSkillLevel),
            _ => Of(Unit.ultSkillPreset!, unit.UltimateSkillLevel),
        };

        // Builds the same snapshot for the three preset types, which share the generic base class
        // SkillPreset.
        static Skill Of<T>(SkillPreset<T> row, int level) where T : SkillPreset<T>, new()
        {
            // An arrow between equal values collapses to the first value, so "10→10" becomes "10"
            // and "10→12" stays. The pattern contains the colour passed here, so both must change
            // together.
            var tip = Unchanged().Replace(row.Describe("#FFA956"), "$1");
            // The last argument counts the levels from the current one to the maximum, both
            // included: 3 for level 3 of 5, and 1 at the maximum.
            var best = row.GetLevelUpPreset(row.ID, row.MaxLevel - level + 1)!;
            return new(row.name, tip, best.Describe(), row.Picture, level, row.MaxLevel, row.levelUp > 0, SkillLevelUpRequirementPreset.Instance.Find(row.levelUpRequirementID));
        }
    }

    /// <summary>Returns only the phrases with a value that changes at the next level, for the upgrade animation.</summary>
    static string GetChanges(string tip)
        => string.Join('\n', tip.Split('；', '，', '。').Where(static phrase => phrase.Contains('→'))).Replace("#FFA956", "#FFE071");

    void AskToStrengthen()
    {
        // Index and skill are captured now and handed to the confirmation, so the upgrade applies
        // to the skill named in the dialog even if the selection changes.
        var (index, skill) = (m_nowSkillIndex, Find(m_nowSkillIndex));
        View.window.Open(new GrowthConfirmation(string.Format(Tools.GetSystemText(SystemText.SkillStrengthenCheck), skill.Name),
            string.Format(Tools.GetSystemText(SystemText.SkillStrengthenCheckMsg), skill.Name))
        {
            Materials = skill.Cost?.material ?? [],
            Quantities = skill.Cost?.quantity ?? [],
        }, () => Strengthen(index, skill).Forget());
    }

    async Task Strengthen(int index, Skill skill)
    {
        // Sprites and screen positions of the materials are collected before the request, while
        // the rows still show the cost being paid. The later refresh fills these rows with the
        // next cost.
        var used = Enumerable.Range(0, materials!.Count).Select(row => materials[row].icon).ToList();
        var (itemIcons, positions) = (used.ConvertAll(static icon => icon.m_icon.Sprite), used.ConvertAll(static icon => (Vector3?)GrowthCeremony.GetCenter(icon)));
        var request = new SkillStrengthenRequest { skillStrengthenSBID = Unit.sabrel!.ID, skillType = types[index] };
        // A null reply means that no upgrade is shown. The tab may also have been destroyed during
        // the wait, and its components must not be used then.
        if (await LoadUI.Cover(() => User.SabrelNetwork.SkillStrengthenSB(request)) is null || IsDestroyed) return;
        Page.PlayVoice_Strengthen();
        // Calculated from the snapshot taken before the request, so it does not depend on when the
        // unit's own data is updated.
        var newLevel = skill.Level + 1;
        var element = await AddressableTools.LoadAssetSpriteAsync($"rising_{Unit.sbPreset.fiveElements}".ToLowerInvariant());
        // The second text draws the new level as symbols: a rise from 2 to 3 of 5 gives ◆◆◆◇◇. The
        // material sprites come after the three fixed pictures, in the same order as their
        // positions.
        View.skillCeremony.Play([skill.Name, new string('◆', newLevel) + new string('◇', skill.MaxLevel - newLevel), GetChanges(skill.Tip)],
            [element, element, await AddressableTools.LoadAssetSpriteAsync(skill.Icon), .. itemIcons], [.. positions], () =>
            {
                // Refreshing first lights the new level, so the light that shrinks below already
                // has its lit colour.
                Page.Refresh();
                GameManager.GetInstance()!.OpenSystemRemindUI(skill.Name + Tools.GetSystemText(SystemText.StrengthenDone));
                // Levels count from 1 and lights from 0, so level 3 animates lights[2].
                var light = lights[newLevel - 1].Transform;
                light.LocalScale = new Vector3(LightSize);
                light.ScaleTo(1, LightSeconds).With(Ease.OutBack);
            });
    }
}
