namespace Kelto.BattleScene;

public enum BattleInfoPageMode { Information, Buff }

/// <summary>Information about a unit: stats and skills on one page, status effects on the other.</summary>
public sealed class BattleInfoBox : Component
{
    /// <summary>Colour of attributes that status effects have raised. The usual green would be too pale on the background of this panel.</summary>
    const string raisedColor = "#3F8F7B";

    /// <summary>
    /// Height of the panel for an enemy, in canvas units. The panel is lower than for a companion, because it does not show the skills of enemies.
    /// </summary>
    const float LowHeight = 342;

    [Authored] public Button btnCloseInfo = null!, btnAiStrategy = null!, btnSwitch = null!;
    [Authored] public Text btnAiStrategyText = null!, btnSwitchText = null!;
    [Authored] public Image imgLimit = null!, imgType = null!, imgFiveElement = null!;
    [Authored] public Sprite[] m_limitSprites = null!;
    [Authored] public Text textName = null!, textLevel = null!, textTypeFiveElement = null!;

    /// <summary>Names and values of the unit's attributes, in this order: health, attack, defence, critical chance, range and weight.</summary>
    [Authored] public Text[] labels = null!, values = null!;

    [Authored] public SceneObject information = null!, buffArea = null!, formationSection = null!;
    [Authored] public BattleInfoUISkillSection passiveSkillSection = null!, weaponSkillSection = null!, ultimateSkillSection = null!;
    [Authored] public Text formationText = null!;
    [Authored] public Button formationButton = null!;
    [Authored] public BattleInfoUIBuffSection buffSection = null!;
    [Authored] public SceneObject nothing = null!;

    /// <summary>Box that shows the complete text after a tap, because some texts are too long for the panel.</summary>
    [Authored] public TipUI detail = null!;

    Rows<BattleInfoUIBuffSection>? buffs;
    float height;

    public BattleInfoPageMode Mode { get; private set; }

    public void Show(Character unit, BattleInfoPageMode mode)
    {
        var pictures = GameManager.GetInstance()!.UISystem;
        (textName.Value, textLevel.Value) = (unit.Name, $"Lv. {unit.Attr.Level}");
        (imgFiveElement.Sprite, imgType.Sprite) = (pictures.GetFiveElementSprite(unit.FiveElements), pictures.GetWeaponTypeSprite(unit.WeaponType));
        textTypeFiveElement.Value = $"{$"{unit.FiveElements}".ToSystemText2()} / {WeaponTypePreset.Instance.GetText(unit.WeaponType)}";
        ShowValues(unit.Attr);
        ShowBuffs(unit.buffList);
        ShowSkills(unit);
        SetPage(mode);
    }

    protected override void OnCreated()
    {
        height = Object.Rect.Height;
        SystemText[] names = [SystemText.MaxHp, SystemText.Attack, SystemText.Defence, SystemText.Critical, SystemText.AtkDistance, SystemText.Weight];
        foreach (var (label, name) in labels.Zip(names)) label.Value = Tools.GetSystemText(name);
        btnSwitch.Clicked = () => SetPage(1 - Mode);
    }

    void SetPage(BattleInfoPageMode mode)
    {
        Mode = mode;
        detail.Object.ActiveSelf = false;
        (information.ActiveSelf, buffArea.ActiveSelf) = (mode == BattleInfoPageMode.Information, mode == BattleInfoPageMode.Buff);
        btnSwitchText.Value = mode == BattleInfoPageMode.Information ? "效果" : "資訊";
        Object.Rect.Height = information.ActiveSelf && !formationSection.ActiveSelf ? LowHeight : height;
    }

    void ShowValues(CharacterAttr now)
    {
        string[] texts =
        [
            Tools.CombineDetailText(now.OriginalMaxHp, now.MaxHp, false),
            Tools.CombineDetailText(now.OriginalAtk, now.Atk, false),
            Tools.CombineDetailText(now.OriginalDef, now.Def, false),
            Tools.ReplaceCritcalNumbersWithPercentage(Tools.CombineDetailText(now.OriginalCri, now.Cri, false)),
            Tools.CombineDetailText(now.OriginalRng, now.Rng, false),
            Tools.CombineDetailText(now.OriginalWeight, now.Weight, true),
        ];
        foreach (var (text, value) in values.Zip(texts)) text.Value = value.Replace("#6CFF7E", raisedColor);
    }

    /// <summary>Shows the skills of a companion. Hides this section for enemies, because the player must not know their skills.</summary>
    void ShowSkills(Character unit)
    {
        var row = unit.Faction == Faction.Sabrel ? SabrelPreset.Instance.Find(unit.PresetID) : null;
        imgLimit.Object.ActiveSelf = formationSection.ActiveSelf = row is not null;
        passiveSkillSection.Show(row is null ? null : unit.PassiveSkill?.Preset, detail);
        weaponSkillSection.Show(row is null ? null : unit.WeaponSkill?.Preset, detail);
        ultimateSkillSection.Show(row is null ? null : unit.UltimateSkill?.Preset, detail);

        var strategy = AiStrategyPreset.Instance.Find((int)unit.AiStrategy);
        btnAiStrategyText.Value = strategy?.text ?? "";
        btnAiStrategy.Clicked = () => detail.OpenTip(btnAiStrategy.Object.Rect, strategy?.text ?? "", strategy?.description ?? "");
        if (row is null) return;

        var limit = UserNetwork.GetInstance()?.SabrelNetwork.SabrelDict.GetValueOrDefault(unit.SBID)?.Limit ?? 0;
        imgLimit.Sprite = m_limitSprites[Math.Min((int)limit, m_limitSprites.Length - 1)];
        var formation = UtilityPreset.Instance.GetSbAllFormationInfo(row.ID);
        Tools.ShortenToFit(formationText, formation);
        formationButton.Clicked = () => detail.OpenTip(formationButton.Object.Rect, Tools.GetSystemText(SystemText.FormationEffect), formation);
    }

    void ShowBuffs(List<Utility> all)
    {
        buffs ??= new Rows<BattleInfoUIBuffSection>(buffSection);
        buffs.Clear();
        foreach (var buff in all.Where(static buff => buff.Preset.icon != "")) buffs.Add().Show(buff);
        nothing.ActiveSelf = buffs.Count == 0;
    }
}
