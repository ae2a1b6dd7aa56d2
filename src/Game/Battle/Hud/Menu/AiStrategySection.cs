namespace Kelto.BattleScene;

/// <summary>Row for one unit in the settings for automatic fighting. The player selects which targets this unit prefers.</summary>
public sealed class AiStrategySection : Component
{
    [Authored] public Image ImgIcon = null!, elementsIcon = null!, typeIcon = null!;
    [Authored] public Text TextName = null!, TextLevel = null!, TextDescripiton = null!;

    /// <summary>One button for each kind of target that the unit can prefer, in the order of <see cref="AiStrategy"/>.</summary>
    [Authored] public Button[] strategies = null!;

    readonly LatestLoad portrait = new(), icons = new();

    public void Show(Character unit)
    {
        var pictures = GameManager.GetInstance()!.UISystem;
        (TextName.Value, TextLevel.Value) = (unit.Name, string.Format(Tools.GetSystemText(SystemText.PlayerLevel), unit.Attr.Level));
        (elementsIcon.Sprite, typeIcon.Sprite) = (pictures.GetFiveElementSprite(unit.FiveElements), pictures.GetWeaponTypeSprite(unit.WeaponType));
        portrait.Run(AddressableTools.LoadAssetSpriteAsync(unit.SmallPicture), sprite => ImgIcon.Sprite = sprite).Forget();
        foreach (var (strategy, button) in strategies.Index()) button.Clicked = () =>
        {
            BattleManager.GetInstance()!.ChangeAiStrategy(unit, (AiStrategy)strategy);
            MarkSelected((AiStrategy)strategy);
        };
        MarkSelected(unit.AiStrategy);
    }

    void MarkSelected(AiStrategy chosen)
    {
        TextDescripiton.Value = AiStrategyPreset.Instance.Find((int)chosen)?.shortDescription ?? "";
        icons.Run(Task.WhenAll(strategies.Select((_, strategy) => ResourceTools.GetAiStretegySprite((AiStrategy)strategy, strategy == (int)chosen))), sprites =>
        {
            foreach (var (button, sprite) in strategies.Zip(sprites)) button.Get<Image>()!.Sprite = sprite;
        }).Forget();
    }
}
