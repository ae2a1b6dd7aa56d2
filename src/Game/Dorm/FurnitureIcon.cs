namespace Kelto.DormScene;

/// <summary>Shows a furniture icon on its background. A footprint icon marks furniture that characters can use.</summary>
public sealed class FurnitureIcon : Component
{
    [Authored] public Image bgImage = null!, iconImage = null!;
    [Authored] public SceneObject footGO = null!;

    readonly LatestLoad picture = new();

    public void Show(FurniturePreset row) => Show(row.LoadFurnitureIcon(), row.interactable);

    /// <summary>Shows any icon in the frame for furniture icons, for example the icon of a theme.</summary>
    public void Show(Task<Sprite?> icon, bool canInteract = false)
    {
        (bgImage.Sprite, footGO.ActiveSelf) = (GameManager.GetInstance()!.UISystem.GetFurnitureBGSprite(canInteract), canInteract);
        // Hide the previous icon until the new one is loaded.
        iconImage.Alpha = 0;
        picture.Run(icon, sprite => (iconImage.Sprite, iconImage.Alpha) = (sprite, 1)).Forget();
    }
}
