namespace Kelto.DormScene;

/// <summary>A piece of furniture on its plate. The soles say that companions can use it.</summary>
public sealed class FurniturePlate : Component
{
    [Authored] public Image bgImage = null!, iconImage = null!;
    [Authored] public SceneObject footGO = null!;

    readonly Latest picture = new();

    public void Show(FurniturePreset row) => Show(row.LoadFurnitureIcon(), row.interactable);

    /// <summary>Shows anything else there.</summary>
    public void Show(Task<Sprite?> icon, bool canInteract = false)
    {
        (bgImage.Sprite, footGO.ActiveSelf) = (GameManager.GetInstance()!.UISystem.GetFurnitureBGSprite(canInteract), canInteract);
        // What lay there before is another piece.
        iconImage.Alpha = 0;
        picture.Take(icon, sprite => (iconImage.Sprite, iconImage.Alpha) = (sprite, 1)).Forget();
    }
}
