namespace Kelto.MainScene;

/// <summary>Card of a companion or an enemy. Characters that the player has not met are shadows, which move aside for a moment when tapped.</summary>
public sealed class IllustrationCharacterCardUI : Component
{
    const float TurnSeconds = 0.3f, TurnWay = 8;

    [Authored] public Button mainButton = null!;
    [Authored] public SceneObject knownGO = null!, unknownGO = null!, nameGO = null!, newGO = null!;
    [Authored] public Image cgImage = null!, unknownCGImage = null!, elementImage = null!;
    [Authored] public Text nameText = null!;

    readonly Latest picture = new();
    float shadowPlace;

    public void SetupUI(Portrait portrait, bool isNew, Action open)
    {
        newGO.ActiveSelf = isNew;
        Object.Name = portrait.Name;
        knownGO.ActiveSelf = nameGO.ActiveSelf = portrait.IsMet;
        unknownGO.ActiveSelf = !portrait.IsMet;
        nameText.Value = portrait.IsMet ? portrait.Name : "";
        elementImage.Sprite = GameManager.GetInstance()!.UISystem.GetFiveElementSprite(portrait.Element);
        mainButton.Clicked = portrait.IsMet ? open : TurnAway;
        cgImage.Alpha = unknownCGImage.Alpha = 0;
        picture.Take(AddressableTools.LoadAssetSpriteAsync(portrait.Picture), Show).Forget();
    }

    protected override void OnCreated() => shadowPlace = unknownCGImage.Rect.AnchoredPosition.X;

    void Show(Sprite? sprite)
    {
        cgImage.Sprite = unknownCGImage.Sprite = sprite;
        cgImage.Alpha = 1;
        unknownCGImage.Alpha = 0.86f;
    }

    void TurnAway()
    {
        var shadow = unknownCGImage.Rect;
        Tweens.Value(0, MathF.PI, TurnSeconds, angle => shadow.AnchoredPosition = shadow.AnchoredPosition with { X = shadowPlace + TurnWay * MathF.Sin(angle) }).For(this);
    }
}
