namespace Kelto.ShopScene;

/// <summary>Leads to one of the shops.</summary>
public sealed class ShopTabUI : Component
{
    [Authored] public Image Icon = null!;
    [Authored] public Text shopName = null!;
    [Authored] public Toggle m_button = null!;

    /// <summary>Which shop it is.</summary>
    public int inputID { get; private set; }

    public void Show(ShopTypePreset shop, Sprite? icon, Action<int> i_act)
    {
        (inputID, shopName.Value, Icon.Sprite) = (shop.ID, shop.name, icon);
        m_button.Changed = isOn =>
        {
            if (isOn) i_act(inputID);
        };
    }

    public void SetSelected(bool isSelected) => m_button.SetQuietly(isSelected);
}
