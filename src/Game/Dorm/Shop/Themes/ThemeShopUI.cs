using static Kelto.PublicButton;

namespace Kelto.DormScene;

/// <summary>The themes, and all that the shop has of one of them, which can be bought together.</summary>
public sealed class ThemeShopUI : Component
{
    /// <summary>Stand where the themes and the pieces of one go.</summary>
    [Authored] public ThemeBtnUI themeBtnPrefab = null!;
    [Authored] public FurnitureBtnUI furnitureBtnPrefab = null!;
    [Authored] public Text themeNameText = null!, ownedText = null!, introText = null!;
    [Authored] public FurniturePriceUI price = null!;
    [Authored] public PublicButton purchaseBtn = null!;

    /// <summary>What a room looks like that has all of it.</summary>
    [Authored] public RoomPicture room = null!;

    Rows<ThemeBtnUI>? themeBtns;
    Rows<FurnitureBtnUI>? furnitureBtns;
    ShopInfoFurniture shopInfo = null!;
    int curThemeID;

    static DormNetwork Dorm => User.DormNetwork;

    public void Initialize(ShopInfoFurniture info) => (shopInfo, themeBtns, furnitureBtns) = (info, new(themeBtnPrefab), new(furnitureBtnPrefab));

    /// <summary>The player goes on with the theme that she looked at last.</summary>
    public void Refresh()
    {
        var offers = ThemeOffer.FindAll();
        var chosen = offers.Find(offer => offer.Theme.ID == curThemeID) ?? offers.FirstOrDefault();
        themeBtns!.Clear();
        foreach (var offer in offers)
        {
            var button = themeBtns.Add();
            button.SetupUI(offer.Theme, offer.Articles, isOn =>
            {
                if (isOn) Show(offer);
            });
            button.Selected(offer == chosen);
        }
        if (chosen is not null) Show(chosen);
    }

    void Show(ThemeOffer offer)
    {
        var (theme, articles, owned) = (offer.Theme, offer.Articles, Dorm.ItemOwned);
        (curThemeID, themeNameText.Value, introText.Value) = (theme.ID, theme.name, theme.instruction);
        ownedText.Value = $"持有種類: {articles.Count(article => owned.ContainsKey(article.contentID))}/{articles.Count}";
        room.Show($"{theme.icon}_room.prefab");
        price.Show(offer.StandardCoin, offer.PremiumCoin);
        purchaseBtn.SetBtnListener(() => Rooms.shopUI.OpenBuyConfirmUI(offer));
        purchaseBtn.SetBtnState(offer.Left.Count > 0 ? ButtonState.Highlight : ButtonState.Disable);
        shopInfo.LayOut(furnitureBtns!, articles);
    }
}
