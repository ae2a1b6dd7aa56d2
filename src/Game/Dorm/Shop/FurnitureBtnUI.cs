namespace Kelto.DormScene;

/// <summary>A piece for sale, of which one is chosen.</summary>
public class FurnitureBtnUI : Component
{
    [Authored] public Toggle mainButton = null!;
    [Authored] public FurniturePlate plate = null!;

    /// <summary>Covers what the player can have no more of.</summary>
    [Authored] public SceneObject maxMaskGO = null!;

    public virtual void SetupUI(FurnitureShopPreset article, Action btnAction)
    {
        Object.Name = article.name;
        plate.Show(article.Furniture!);
        maxMaskGO.ActiveSelf = User.DormNetwork.GetMost(article) == 0;
        mainButton.SetQuietly(false);
        mainButton.Changed = isOn =>
        {
            if (isOn) btnAction();
        };
    }
}
