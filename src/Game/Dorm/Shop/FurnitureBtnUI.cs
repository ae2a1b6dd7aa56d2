namespace Kelto.DormScene;

/// <summary>Button that selects a shop item.</summary>
public class FurnitureBtnUI : Component
{
    [Authored] public Toggle mainButton = null!;
    [Authored] public FurnitureIcon furnitureIcon = null!;

    /// <summary>Visible if the player has reached the purchase limit.</summary>
    [Authored] public SceneObject maxMaskGO = null!;

    public virtual void SetupUI(FurnitureShopPreset shopItem, Action btnAction)
    {
        Object.Name = shopItem.name;
        furnitureIcon.Show(shopItem.Furniture!);
        maxMaskGO.ActiveSelf = User.DormNetwork.GetMaxQuantity(shopItem) == 0;
        mainButton.SetQuietly(false);
        mainButton.Changed = isOn =>
        {
            if (isOn) btnAction();
        };
    }
}
