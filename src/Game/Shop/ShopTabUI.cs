/*
 * Show binds the tab to one shop: ID, name and toggle handler are set at once, then both pictures
 * load side by side, and its task ends when both loads have.
 */
namespace Kelto.ShopScene;

/// <summary>Tab that opens one of the shops.</summary>
public sealed class ShopTabUI : Component
{
    [Authored] public Image Icon = null!, buttonImage = null!;
    [Authored] public Text shopName = null!;
    [Authored] public Toggle m_button = null!;

    readonly LatestLoad picture = new(), background = new();

    /// <summary>ID of the shop that the tab opens.</summary>
    public int inputID { get; private set; }

    public async Task Show(ShopTypePreset shop, Action<int> i_act)
    {
        (inputID, shopName.Value) = (shop.ID, shop.name);
        m_button.Changed = isOn =>
        {
            // Changed also reports switching off, which must not open the shop being left. The ID
            // is read at the time of the change.
            if (isOn) i_act(inputID);
        };
        await Task.WhenAll(
            picture.Run(AddressableTools.LoadAssetSpriteAsync(shop.icon), sprite => Icon.Sprite = sprite),
            background.Run(AddressableTools.LoadAssetSpriteAsync(shop.shop_bn), sprite => buttonImage.Sprite = sprite));
    }

    public void SetSelected(bool isSelected) => m_button.SetQuietly(isSelected);
}
