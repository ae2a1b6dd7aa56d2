/*
 * Displays one CharacterEntry and can be filled again for another one, as the recycled list does.
 * SetupUI chooses between the known and the unknown look and starts loading the picture, which
 * Show then puts into both images. A tap opens the details of a met character, but only moves the
 * shadow of an unmet one.
 */
namespace Kelto.MainScene;

/// <summary>
/// Card of a companion or an enemy. Characters that the player has not met appear as silhouettes, which move aside for a moment when the player taps them.
/// </summary>
public sealed class IllustrationCharacterCardUI : Component
{
    const float DodgeSeconds = 0.3f, DodgeDistance = 8;

    [Authored] public Button mainButton = null!;
    [Authored] public SceneObject knownGO = null!, unknownGO = null!, nameGO = null!, newGO = null!;
    [Authored] public Image cgImage = null!, unknownCGImage = null!, elementImage = null!;
    [Authored] public Text nameText = null!;

    readonly LatestLoad picture = new();
    float shadowX;

    public void SetupUI(CharacterEntry portrait, bool isNew, Action open)
    {
        newGO.ActiveSelf = isNew;
        Object.Name = portrait.Name;
        knownGO.ActiveSelf = nameGO.ActiveSelf = portrait.IsMet;
        unknownGO.ActiveSelf = !portrait.IsMet;
        nameText.Value = portrait.IsMet ? portrait.Name : "";
        elementImage.Sprite = GameManager.GetInstance()!.UISystem.GetFiveElementSprite(portrait.Element);
        mainButton.Clicked = portrait.IsMet ? open : Dodge;
        // Both images stay invisible until the new sprite arrives, so a reused card does not
        // display the previous character.
        cgImage.Alpha = unknownCGImage.Alpha = 0;
        picture.Run(AddressableTools.LoadAssetSpriteAsync(portrait.Picture), Show).Forget();
    }

    /// <summary>
    /// Remembers the resting position once, so that repeated taps during a movement cannot shift
    /// the shadow for good.
    /// </summary>
    protected override void OnCreated() => shadowX = unknownCGImage.Rect.AnchoredPosition.X;

    void Show(Sprite? sprite)
    {
        cgImage.Sprite = unknownCGImage.Sprite = sprite;
        cgImage.Alpha = 1;
        unknownCGImage.Alpha = 0.86f;
    }

    void Dodge()
    {
        var shadow = unknownCGImage.Rect;
        // The sine runs from 0 to π: the offset starts at 0, reaches 8 at π/2 and ends at 0 again.
        Tweens.Value(0, MathF.PI, DodgeSeconds, angle => shadow.AnchoredPosition = shadow.AnchoredPosition with { X = shadowX + DodgeDistance * MathF.Sin(angle) }).For(this);
    }
}
