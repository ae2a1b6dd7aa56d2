namespace Kelto.DormScene;

/// <summary>A kind of furniture on the shelf, and how many are left of it.</summary>
public sealed class ItemListBtnUI : Component
{
    [Authored] public Button button = null!;
    [Authored] public Image bg = null!, icon = null!;
    [Authored] public Text nameText = null!, quantityText = null!;

    /// <summary>The sole says that companions can use it.</summary>
    [Authored] public SceneObject footGO = null!;

    readonly Latest picture = new();

    public void SetupUI(FurniturePreset row, int quantity, Action take)
    {
        Object.Name = row.name;
        (nameText.Value, quantityText.Value, button.Clicked) = (row.name, $"x{quantity}", take);
        (bg.Sprite, footGO.ActiveSelf) = (GameManager.GetInstance()!.UISystem.GetFurnitureBGSprite(row.interactable), row.interactable);
        picture.Take(row.LoadFurnitureIcon(), sprite => icon.Sprite = sprite).Forget();
    }
}
