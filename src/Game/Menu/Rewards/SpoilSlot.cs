namespace Kelto;

/// <summary>A reward that comes with something, and whether it was taken already.</summary>
public sealed class SpoilSlot : Component
{
    [Authored] public Button mainBtn = null!;
    [Authored] public Image rarityImage = null!, iconImage = null!;
    [Authored] public Text quantityText = null!;
    [Authored] public SceneObject maskGO = null!;

    public void SetInfo(string quantity, bool taken, Sprite? icon, Sprite? rarityBg)
    {
        (quantityText.Value, iconImage.Sprite, rarityImage.Sprite) = (quantity, icon, rarityBg);
        SetMask(taken);
    }

    public void SetMask(bool maskActive) => maskGO.ActiveSelf = maskActive;
}
