namespace Kelto.MainScene;

/// <summary>Shows the history and skills of a companion. For an enemy, shows its history and a tip.</summary>
public sealed class IllustrationCharInfoHistoryUI : IllustrationInfoPage
{
    [Authored] public ScrollView historyRect = null!;

    /// <summary>
    /// One line with the weapon type, the way of holding the weapon and the element. For an enemy, it contains the kind of enemy instead of the way of holding.
    /// </summary>
    [Authored] public Text basics = null!;
    [Authored] public Text paragraph = null!;

    /// <summary>
    /// <c>companion</c> contains the parts of the page that are visible only for companions, <c>enemy</c> those that are visible only for enemies.
    /// </summary>
    [Authored] public SceneObject companion = null!, enemy = null!;

    /// <summary>Passive skill, weapon skill, ultimate, likes and dislikes, in this order.</summary>
    [Authored] public List<IllustrationInfoSpriteUI> facts = [];
    [Authored] public Text tip = null!;
    [Authored] public FullBodyPicture enemyPicture = null!;

    Rows<Text>? paragraphs;

    protected override void OnCreated() => enemyPicture.GetLayout = static _ => (Vector3.Zero, Vector3.One);

    protected override void RefreshUI()
    {
        companion.ActiveSelf = CharacterInfo.curSBPreset is not null;
        enemy.ActiveSelf = enemyPicture.Object.ActiveSelf = CharacterInfo.curEnemyPreset is not null;
        if (CharacterInfo.curSBPreset is { } unit) RefreshSBHistory(unit);
        else RefreshEnemyHistory(CharacterInfo.curEnemyPreset!);
        historyRect.Position = Vector2.UnitY;
    }

    void RefreshSBHistory(SabrelPreset unit)
    {
        var known = IllustrationSabrelPreset.Instance.Find(unit.ID);
        ShowHistory(unit.Weapon, known?.holdingType, unit.fiveElements.ToSystemText2(), known?.history);
        var passive = PassiveSkillPreset.Instance.Find(unit.passiveSkill);
        var weapon = ActiveSkillPreset.Instance.Find(unit.weaponSkill);
        var ultimate = ActiveSkillPreset.Instance.Find(unit.ultimateSkill);
        (string? Title, string? Content)[] texts =
        [
            (passive?.name, passive?.Describe()),
            (weapon?.name, weapon?.Describe()),
            (ultimate?.name, ultimate?.Describe()),
            (Tools.GetSystemText(SystemText.Likes), known?.likeIntro),
            (Tools.GetSystemText(SystemText.Dislikes), known?.dislikeIntro),
        ];
        foreach (var (fact, (title, content)) in facts.Zip(texts)) fact.SetupUI(title ?? "", content ?? "");
    }

    void RefreshEnemyHistory(EnemyPreset enemy)
    {
        var kind = CharacterTypePreset.Instance.GetText(enemy.Kind);
        ShowHistory(enemy.Weapon, kind, enemy.fiveElements.ToSystemText(), IllustrationEnemyPreset.Instance.Find(enemy.ID)?.history);
        tip.Value = Indent(enemy.tip);
        enemyPicture.Show(enemy.cg).Forget();
    }

    void ShowHistory(WeaponType weapon, string? kind, string element, string? history)
    {
        string?[] known = [WeaponTypePreset.Instance.GetText(weapon), kind, element];
        basics.Value = string.Join(" / ", known.Where(static part => part is { Length: > 0 }));
        paragraphs ??= new Rows<Text>(paragraph);
        paragraphs.Clear();
        foreach (var part in (history ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries)) paragraphs.Add().Value = Indent(part);
    }

    /// <summary>Indents the first line of a paragraph by one character.</summary>
    static string Indent(string text) => $"\u3000{text}";
}
