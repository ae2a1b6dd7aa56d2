namespace Kelto.MainScene;

/// <summary>A piece of furniture. What the player has never had is faint.</summary>
public sealed class IllustrationFIconBtnUI : Component
{
    const float Faint = 0.42f;

    [Authored] public Button mainButton = null!;
    [Authored] public Image bgImage = null!, iconImage = null!;
    [Authored] public Text nameText = null!;
    [Authored] public Group look = null!;

    /// <summary>The sole says that companions can use it.</summary>
    [Authored] public SceneObject footGO = null!, chosenGO = null!, newGO = null!;

    readonly Latest picture = new();

    public void SetupUI(FurniturePreset preset, bool bGet, bool isNew, bool isChosen, Action action)
    {
        Object.Name = preset.name;
        (nameText.Value, mainButton.Clicked, look.Alpha) = (preset.name, action, bGet ? 1 : Faint);
        bgImage.Sprite = GameManager.GetInstance()!.UISystem.GetFurnitureBGSprite(preset.interactable);
        (footGO.ActiveSelf, chosenGO.ActiveSelf, newGO.ActiveSelf) = (preset.interactable, isChosen, isNew);
        picture.Take(AddressableTools.LoadAssetSpriteAsync(preset.icon), sprite => iconImage.Sprite = sprite).Forget();
    }
}
