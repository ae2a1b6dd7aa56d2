/*
 * Fills the tab from the current Unit in two passes. Refresh writes everything that depends on the
 * unit, then ends in SelectSkillButton, which writes the name and description of one skill. Both
 * that method and the tap handlers read the Skills property, which is rebuilt from Unit on each
 * access, so nothing about a skill is cached here. The only state kept between calls is the index
 * of the chosen skill. Buttons, icons, level texts and Skills are matched purely by position.
 */
namespace Kelto.MainScene;

/// <summary>Tab with the unit's level, stats, skills and formation effects.</summary>
public sealed class CharacterInfoUI : UnitPage
{
    [Authored] public Text m_statusLevelValue = null!, m_statusWeaponTypeValue = null!, m_statusAttributeValue = null!;
    [Authored] public Image m_statusExpBarFill = null!, m_limitImage = null!;
    [Authored] public Sprite[] m_limitSprites = null!;

    /// <summary>Names and values of the stats, in this order: health, attack, defence, critical, range, weight.</summary>
    [Authored] public Text[] labels = null!, values = null!;

    /// <summary>Buttons that select a skill, in this order: passive skill, weapon skill, ultimate.</summary>
    [Authored] public List<Toggle> skills = [];
    [Authored] public SkillIcon[] skillIcons = null!;
    [Authored] public Text[] skillLevels = null!;
    [Authored] public Text m_skillName = null!, m_skillDescription = null!, m_formationInfoText = null!;
    [Authored] public Button m_skillDescriptionButton = null!, m_formationDescriptionButton = null!;

    /// <summary>The description texts as buttons. A tap opens the whole text with explanations of its terms.</summary>
    [Authored] public Button skillTextButton = null!, formationTextButton = null!;
    [Authored] public SceneObject termsHint = null!;

    /// <summary>
    /// Index into both the skill buttons and Skills, so it must stay between 0 and 2. It survives a
    /// Refresh, and ResetSelection puts it back to 0.
    /// </summary>
    int m_nowSkillButtonIndex;

    (string Name, string Description, string Level)[] Skills =>
    [
        Describe(Unit.passiveSkillPreset, Unit.sabrel?.PassiveSkillLevel),
        Describe(Unit.weaponSkillPreset, Unit.sabrel?.WeaponSkillLevel),
        Describe(Unit.ultSkillPreset, Unit.sabrel?.UltimateSkillLevel),
    ];

    protected override void OnCreated()
    {
        // The order must match the labels array, because Zip pairs the two by position and
        // silently stops at the shorter one.
        SystemText[] names = [SystemText.Hp, SystemText.Attack, SystemText.Defence, SystemText.Critical, SystemText.AtkDistance, SystemText.Weight];
        foreach (var (label, name) in labels.Zip(names)) label.Value = Tools.GetSystemText(name);
        foreach (var (index, button) in skills.Index()) button.Changed = isOn =>
        {
            // A button that is switched off also reports a change; reacting to it would select the
            // skill the player just left.
            if (isOn) SelectSkillButton(index);
        };
        // The index and Skills are read at the time of the tap, so this handler, set once, follows
        // later changes of unit, level and selection.
        m_skillDescriptionButton.Clicked = skillTextButton.Clicked = () => ShowExplanation($"{Skills[m_nowSkillButtonIndex].Name}　{Skills[m_nowSkillButtonIndex].Level}",
            Skills[m_nowSkillButtonIndex].Description);
        m_formationDescriptionButton.Clicked = formationTextButton.Clicked = ()
            => ShowExplanation(Tools.GetSystemText(SystemText.FormationEffect), UtilityPreset.Instance.GetSbAllFormationInfo(Unit.sbPreset.ID));
    }

    protected override void ResetSelection() => m_nowSkillButtonIndex = 0;

    protected override void Refresh()
    {
        var row = Unit.sbPreset;
        (m_statusLevelValue.Value, m_statusExpBarFill.FillAmount) = (Unit.levelString, Unit.expRatio);
        m_statusWeaponTypeValue.Value = WeaponTypePreset.Instance.GetText(row.Weapon);
        m_statusAttributeValue.Value = row.fiveElements.ToSystemText2();
        // Limits beyond the last sprite use the last one: with 5 sprites, limit 7 gives index 4.
        m_limitImage.Sprite = m_limitSprites[Math.Min(Unit.limit, m_limitSprites.Length - 1)];
        foreach (var (text, value) in values.Zip(Unit.SixAttributes)) text.Value = ShrinkBonus(value);
        foreach (var (icon, key) in skillIcons.Zip([Unit.passiveSkillPreset?.Picture, Unit.weaponSkillPreset?.Picture, Unit.ultSkillPreset?.Picture]))
            icon.Show(key);
        foreach (var (text, skill) in skillLevels.Zip(Skills)) text.Value = $"{Tools.GetSystemText(SystemText.Level)} {skill.Level}";
        // Selecting the stored index again rewrites the description for the new data while keeping
        // the player's choice, for example after a level change.
        SelectSkillButton(m_nowSkillButtonIndex);
        m_formationInfoText.Value = TermPreset.Instance.Mark(UtilityPreset.Instance.GetSbAllFormationInfo(row.ID));
    }

    void SelectSkillButton(int index)
    {
        m_nowSkillButtonIndex = index;
        // Runs from a button's own Changed handler too, hence the quiet setter for the whole
        // group.
        foreach (var (other, button) in skills.Index()) button.SetQuietly(other == index);
        var (name, description, _) = Skills[index];
        (m_skillName.Value, m_skillDescription.Value) = (name, TermPreset.Instance.Mark(description));
        // The hint appears only if Mark altered the text, which means that the description
        // contains at least one marked term.
        termsHint.ActiveSelf = m_skillDescription.Value != description;
    }

    /// <summary>
    /// A missing skill gives three empty texts. Without a level the maximum stands in: for a
    /// MaxLevel of 10, level 3 gives "3/10" and null gives "10/10".
    /// </summary>
    static (string Name, string Description, string Level) Describe<T>(SkillPreset<T>? skill, int? level) where T : SkillPreset<T>, new()
        => skill is null ? ("", "", "") : (skill.name, skill.Describe(), $"{level ?? skill.MaxLevel}/{skill.MaxLevel}");

    /// <summary>Renders the bonus behind the basic value in a smaller font, so that both fit on the line.</summary>
    static string ShrinkBonus(string value) => value.IndexOf('<') is >= 0 and var start ? $"{value[..start]}<size=28>{value[start..]}</size>" : value;
}
