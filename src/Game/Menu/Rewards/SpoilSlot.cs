namespace Kelto;

/// <summary>Slot for a reward, with a mark if the player has already claimed it.</summary>
public sealed class SpoilSlot : Component
{
    [Authored] public Button mainBtn = null!;
    [Authored] public Image rarityImage = null!, iconImage = null!;
    [Authored] public Text quantityText = null!, nameText = null!;
    [Authored] public SceneObject maskGO = null!;

    /// <summary>Shows a reward. A tap opens its details.</summary>
    public void Show(IconInfo reward, int quantity, bool taken)
    {
        (quantityText.Value, nameText.Value, iconImage.Sprite, rarityImage.Sprite) = ($"{quantity}", reward.name, reward.icon, reward.rarityBg);
        mainBtn.Clicked = () => SystemUI.GetInstance()?.ShowInfoBox(reward, quantity);
        SetMask(taken);
    }

    public void SetMask(bool maskActive) => maskGO.ActiveSelf = maskActive;
}
