namespace Kelto.MainScene;

/// <summary>A furniture item in the list. It is almost transparent if the player has never owned it.</summary>
public sealed class IllustrationFIconBtnUI : Component
{
    const float NotOwnedAlpha = 0.42f;

    [Authored] public Button mainButton = null!;
    [Authored] public Image bgImage = null!, iconImage = null!;
    [Authored] public Text nameText = null!;
    [Authored] public Group content = null!;

    /// <summary>
    /// <c>footGO</c> is a footprint icon for furniture that companions can use, <c>chosenGO</c> marks the selected item, and <c>newGO</c> is the badge of a new
    /// item.
    /// </summary>
    [Authored] public SceneObject footGO = null!, chosenGO = null!, newGO = null!;

    readonly LatestLoad picture = new();

    public void SetupUI(FurniturePreset preset, bool bGet, bool isNew, bool isChosen, Action action)
    {
        Object.Name = preset.name;
        (nameText.Value, mainButton.Clicked, content.Alpha) = (preset.name, action, bGet ? 1 : NotOwnedAlpha);
        bgImage.Sprite = GameManager.GetInstance()!.UISystem.GetFurnitureBGSprite(preset.interactable);
        (footGO.ActiveSelf, chosenGO.ActiveSelf, newGO.ActiveSelf) = (preset.interactable, isChosen, isNew);
        picture.Run(AddressableTools.LoadAssetSpriteAsync(preset.icon), sprite => iconImage.Sprite = sprite).Forget();
    }
}
