using static Kelto.PublicButton;

namespace Kelto.DormScene;

/// <summary>Theme page of the shop: a list of themes, and the items of the selected theme. The player can buy them all at once.</summary>
public sealed class ThemeShopUI : Component
{
    /// <summary>Template for the list of themes.</summary>
    [Authored] public ThemeBtnUI themeBtnPrefab = null!;

    /// <summary>Template for the items of the selected theme.</summary>
    [Authored] public FurnitureBtnUI furnitureBtnPrefab = null!;
    [Authored] public Text themeNameText = null!, ownedText = null!, introText = null!;
    [Authored] public FurniturePriceUI price = null!;
    [Authored] public PublicButton purchaseBtn = null!;

    /// <summary>Image of a room with the complete theme.</summary>
    [Authored] public RoomPicture room = null!;

    Rows<ThemeBtnUI>? themeBtns;
    Rows<FurnitureBtnUI>? furnitureBtns;
    ShopInfoFurniture shopInfo = null!;
    int curThemeID;

    static DormNetwork Dorm => User.DormNetwork;

    public void Initialize(ShopInfoFurniture info) => (shopInfo, themeBtns, furnitureBtns) = (info, new(themeBtnPrefab), new(furnitureBtnPrefab));

    /// <summary>Updates the themes and the items. The selected theme stays selected.</summary>
    public void Refresh()
    {
        var offers = ThemeOffer.FindAll();
        var selected = offers.Find(offer => offer.Theme.ID == curThemeID) ?? offers.FirstOrDefault();
        themeBtns!.Clear();
        foreach (var offer in offers)
        {
            var button = themeBtns.Add();
            button.SetupUI(offer.Theme, offer.ShopItems, isOn =>
            {
                if (isOn) Show(offer);
            });
            button.Selected(offer == selected);
        }
        if (selected is not null) Show(selected);
    }

    void Show(ThemeOffer offer)
    {
        var (theme, articles, owned) = (offer.Theme, offer.ShopItems, Dorm.ItemOwned);
        (curThemeID, themeNameText.Value, introText.Value) = (theme.ID, theme.name, theme.instruction);
        ownedText.Value = $"持有種類: {articles.Count(shopItem => owned.ContainsKey(shopItem.contentID))}/{articles.Count}";
        room.Show($"{theme.icon}_room.prefab");
        price.Show(offer.StandardCoin, offer.PremiumCoin);
        purchaseBtn.SetBtnListener(() => Rooms.shopUI.OpenBuyConfirmUI(offer));
        purchaseBtn.SetBtnState(offer.Purchasable.Count > 0 ? ButtonState.Highlight : ButtonState.Disable);
        shopInfo.FillList(furnitureBtns!, articles);
    }
}
