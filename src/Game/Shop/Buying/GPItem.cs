/*
 * Displays one package entry from values that PackageContents has already loaded, replacing all of
 * them on each call.
 */
namespace Kelto.ShopScene;

/// <summary>One item in the contents of a package.</summary>
public sealed class GPItem : Component
{
    [Authored] public Button m_button = null!;
    [Authored] public Image itemRarityFrame = null!, icon = null!;
    [Authored] public Text itemName = null!, quantity = null!;

    public void SetItem(Sprite? iconSprite, string? nameStr, Sprite? rarityBG, string quantityStr, Action? i_onClick)
    {
        itemRarityFrame.Sprite = rarityBG;
        icon.Sprite = iconSprite;
        icon.Object.ActiveSelf = iconSprite.Exists();
        // A missing name gets a visible placeholder, whereas a missing icon is just hidden.
        itemName.Value = string.IsNullOrEmpty(nameStr) ? "查無此物" : nameStr;
        quantity.Value = quantityStr;
        m_button.Clicked = i_onClick;
    }
}
