/*
 * Buys furniture in the dormitory shop and checks coins, owned pieces, purchase limits and the
 * screen that the player ends up on. Enter goes through the dormitory to the shop and waits until
 * goods are listed. The tests then tap object paths and compare the texts shown with the player
 * data, the preset table and the server's answers.
 */
using Kelto.DormScene;
using Kelto.MainScene;
using Kelto.Networking;
using Kelto.ShopScene;

namespace Kelto.Tests;

public class FurnitureShopTests
{
    /// <summary>
    /// Inn and Waterside are compared with a preset's theme, Bath and Plaque are furniture IDs, and
    /// LacquerCoins is an article for ShopNetwork.BuyItem.
    /// </summary>
    const int Inn = 1, Waterside = 2, Bath = 39, Plaque = 55, LacquerCoins = 111;
    const string PurchaseButton = "Info/Piece/Purchase", Window = "BuyFurnitureUI/View/Box", ConfirmButton = $"{Window}/Answers/Yes";

    /// <summary>
    /// Reads the current balance on each access, standard coins first and premium coins second.
    /// Tests copy it before a purchase to have a starting value.
    /// </summary>
    static (int, int) Coins => (User.Player.FurCoinStandard, User.Player.FurCoinPremium);

    [Fact]
    public void PurchaseLimitCannotBeExceeded() => GameClient.Play(async game =>
    {
        await Enter(game);
        var ((wood, lacquer), owned) = (Coins, Owned());
        await game.Tap("Sorts/LargeObject");
        await game.Tap("木桶浴/Tap");
        Assert.Equal("剩餘：2", game.Text("Info/Piece/Remain"));
        await game.Tap(PurchaseButton);
        // The amount starts at 1 and two are left, so one tap on Plus reaches the limit and must
        // disable the button.
        await game.Tap($"{Window}/Amount/Plus");
        Assert.False(Scenes.FindObject($"{Window}/Amount/Plus")!.Get<Button>()!.Interactable);
        await game.Tap(ConfirmButton);
        for (var i = 0; i < 3; i++) await game.Press(Key.MouseLeft);
        await game.Until(() => game.Text("ReceiveCommodityUI/View/Box/Name") == "【木桶浴】");
        // Two tubs at 408 standard and 34 premium coins each make 816 and 68.
        Assert.Equal(((wood - 816, lacquer - 68), owned + 2), (Coins, Owned()));

        // The player has reached the purchase limit in the dialog, in the shop and on the server.
        Assert.Null(Scenes.FindObject("Ways/Again"));
        await game.Tap("Ways/Shop");
        Assert.False(Scenes.FindObject(PurchaseButton)!.Get<Button>()!.Interactable);
        Assert.NotNull(Scenes.FindObject("木桶浴/Tap/MaxMask"));
        // Calls the server directly, past the disabled button. Null means that the purchase was
        // refused, and the next check shows that no coins were taken.
        Assert.Null(await User.DormNetwork.BuyFurniture(Bath, 1));
        Assert.Equal(((wood - 816, lacquer - 68), Rooms.shopUI), (Coins, Rooms.nowShowUI));

        // A piece that was never owned has no entry in the dictionary and counts as 0.
        static int Owned() => User.DormNetwork.ItemOwned.GetValueOrDefault(Bath);
    });

    [Fact]
    public void PlayerReturnsFromCoinShopToFurnitureShop() => GameClient.Play(async game =>
    {
        await Enter(game);
        // Ten premium coins are too few for the article that is selected when the shop opens, so
        // the window opens but cannot be confirmed.
        User.Player.FurCoinPremium = 10;
        await game.Tap(PurchaseButton);
        Assert.False(Scenes.FindObject(ConfirmButton)!.Get<Button>()!.Interactable);
        Assert.Equal("高級傢俱幣還不夠，慢慢來。", game.Text($"{Window}/Tip"));
        Scenes.FindAll<ResourcesUI_Obj>()[^1].m_plusButton.Click();
        await game.Until(static () => Scenes.FindAll<ItemBtnUIShop>().Count > 0 && !LoadUI.IsNeeded);
        await game.Tap("Shop/Top/Back");
        // The dormitory has been loaded anew by now, and it must open the furniture shop by itself
        // instead of its base screen.
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true } rooms && rooms.nowShowUI == rooms.shopUI);
        await game.Tap("ShopUI/View/Top/Back");
        Assert.Equal(Rooms.baseUI, Rooms.nowShowUI);
    });

    [Fact]
    public void BuyingThemeSkipsFurnitureAtPurchaseLimit() => GameClient.Play(async game =>
    {
        await Enter(game);
        // Buys coins first, so that the theme is affordable. The single plaque then reaches its
        // limit, and the theme purchase has to leave it out.
        await User.ShopNetwork.BuyItem(LacquerCoins, 50);
        Assert.NotNull(await User.DormNetwork.BuyFurniture(Plaque, 1));
        var (wood, lacquer) = Coins;
        await game.Tap("Pages/Theme");
        await game.Tap("望燈驛/Tap");
        await game.Tap("Offer/Purchase");
        var goods = Array.FindAll(FurnitureShopPreset.Instance.Datas, static article => article.Furniture?.theme == Inn);
        var (woodPrice, lacquerPrice) = (int.Parse(game.Text($"{Window}/Sum/Price/Standard")!), int.Parse(game.Text($"{Window}/Sum/Price/Premium")!));
        // The upper bound is one less than the sum of the single prices without the plaque, so the
        // theme must cost less than its parts. With a sum of 1000, 999 would pass and 1000 would
        // fail.
        Assert.InRange(woodPrice, 1, goods.Where(static article => article.contentID != Plaque).Sum(static article => article.FurCoinStandard) - 1);
        Assert.Equal("※部分已達購買上限傢俱，將不列入購買清單中。", game.Text($"{Window}/Tip"));
        await game.Tap(ConfirmButton);
        await game.Until(() => game.Text("ReceiveCommodityUI/View/Box/Name") == $"【望燈驛】共 {goods.Length - 1} 件傢俱");
        // The server calculates the price itself. It must be the same.
        Assert.Equal((wood - woodPrice, lacquer - lacquerPrice), Coins);
        // The plaque counts as owned although it was not part of this purchase, so the theme is
        // complete.
        Assert.Equal($"持有種類: {goods.Length}/{goods.Length}", game.Text("Theme/Room/Owned"));
        await game.Tap("Ways/Furnish");
        Assert.Equal(Rooms.setFurnitureUI, Rooms.nowShowUI);
    });

    [Fact]
    public void FurnitureCanBeBoughtFromPreview() => GameClient.Play(async game =>
    {
        await Enter(game);
        var (wood, _) = Coins;
        await game.Tap("Sorts/LargeObject");
        await game.Tap("木桶浴/Tap");
        await game.Tap("Info/Piece/Preview");
        // During a preview, this button leads to the purchase window, which is answered next.
        await game.Tap("Modify/Bar/Remove");
        await game.Tap(ConfirmButton);
        await game.Until(static () => Rooms.nowShowUI == Rooms.shopUI && !LoadUI.IsNeeded);
        // One tub costs 408, half of what two cost in the limit test, and one of the two allowed
        // remains.
        Assert.Equal(wood - 408, User.Player.FurCoinStandard);
        Assert.Equal(("木桶浴", "剩餘：1"), (game.Text("Info/Piece/Name"), game.Text("Info/Piece/Remain")));
        await game.Tap("ShopUI/View/Top/Back");
        Assert.Equal(Rooms.baseUI, Rooms.nowShowUI);
    });

    [Fact]
    public void ShopItemsAreSortedAndFilteredByTheme() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.Tap("Pages/All");
        var all = Goods();
        await game.Tap("Goods/Order");
        await game.Tap("ThemeFilter/All");
        // Answering No must discard the filter change, so the list has to keep both its goods and
        // their order.
        await game.Tap("SortUI/View/Box/Answers/No");
        Assert.Equal(all, Goods());

        await game.Tap("Goods/Order");
        await game.Tap("ThemeFilter/All");
        // Tapping All and then one theme leaves just that theme selected.
        await game.Tap("竹溪水岸/Tap");
        await game.Tap("SortRule/Down");
        await game.Tap("SortOrder/華麗度");
        await game.Tap("SortUI/View/Box/Answers/Yes");
        Assert.Equal("華麗度 ▼", game.Text("Goods/Order"));
        var waterside = FurnitureShopPreset.Instance.Datas.Select(static article => article.Furniture).OfType<FurniturePreset>().Where(static row => row.theme == Waterside).ToList();
        // Names are turned into their sort values, because goods with equal values may appear in
        // either order. A name from another theme is not found and makes the test fail.
        var shown = Goods().ConvertAll(name => waterside.Find(row => row.name == name)!.gorgeous);
        Assert.Equal(waterside.Select(static row => row.gorgeous).OrderDescending(), shown);

        static List<string> Goods() => Scenes.FindAll<CommodityBtnUI>().ConvertAll(static goods => goods.nameText.Value);
    });

    static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        await game.Tap("Buttons/Dormitory");
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true });
        await game.Tap("BaseUI/View/Shop");
        // Goods appear after the screen itself, so the wait covers the list as well as the loading
        // screen.
        await game.Until(static () => Scenes.FindAll<CommodityBtnUI>().Count > 0 && !LoadUI.IsNeeded);
    }
}
