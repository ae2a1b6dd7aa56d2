namespace Kelto.BattleScene;

/// <summary>Part of a panel that shows a skill and the beginning of its description. A tap shows the whole text.</summary>
public sealed class BattleInfoUISkillSection : Component
{
    [Authored] public Image ImgIcon = null!;
    [Authored] public Text TextName = null!, TextDescripiton = null!, TextLevel = null!;
    [Authored] public Button ButtonDescription = null!;

    readonly LatestLoad icon = new();

    /// <summary>Shows the name, the icon and the beginning of the description of a skill.</summary>
    /// <param name="skill">The skill; null to hide the section.</param>
    /// <param name="detail">Box that shows the whole description after a tap.</param>
    public void Show<T>(SkillPreset<T>? skill, TipUI detail) where T : SkillPreset<T>, new()
    {
        Object.ActiveSelf = skill is not null;
        icon.Cancel();
        if (skill is null) return;
        var (level, tip) = ($"Lv. {skill.Level}/{skill.MaxLevel}", skill.Describe());
        (TextName.Value, TextLevel.Value) = (skill.name, level);
        Tools.ShortenToFit(TextDescripiton, tip);
        ButtonDescription.Clicked = () => detail.OpenTip(ButtonDescription.Object.Rect, $"{skill.name}　{level}", TermPreset.Instance.Explain(tip));
        icon.Run(AddressableTools.LoadAssetSpriteAsync(skill.Picture), sprite => ImgIcon.Sprite = sprite).Forget();
    }
}
