/*
 * Plays through the shop as a player would: opening a shop, choosing goods, confirming and closing
 * the receipt and the reward display. Enter and OpenItem prepare most tests, and ItemButtons gives
 * access to the goods on display. The tests compare the player's balance before and after, and
 * cover limits, missing money, a cancelled payment and a lost connection. Waits between the taps
 * matter, because windows open and close over several frames.
 */
using Kelto.MainScene;
using Kelto.Networking;
using Kelto.ShopScene;

namespace Kelto.Tests;

public sealed class ShopTests
{
    /// <summary>
    /// Numbers of the shops, as passed to OpenShopUI.
    /// </summary>
    const int Crystals = 1, Sundries = 3, Dresses = 11;
    const string Buy = "BuyConfirm/Box/Answers/Yes", CloseReceipt = "Receipt/Slip/OK";

    /// <summary>
    /// Searches the scene at every access, so an index may mean another item after the goods are
    /// refreshed. Tests that need to recognise an item keep its name.
    /// </summary>
    static List<ItemBtnUIShop> ItemButtons => [.. Scenes.FindAll<ItemBtnUIShop>().Where(static goods => goods.Object.ActiveInHierarchy)];

    [Fact]
    public void PurchaseIsPaidOnceAndLimitResetsWeekly()
    {
        // A Sunday at noon. The test later moves the clock to Monday at 4:00, when the weekly
        // limit has to be lifted.
        var clock = new ServerClock(new DateTime(2030, 5, 19, 12, 0, 0));
        GameClient.Play(async game =>
        {
            const int tea = 321;
            await Enter(game, Sundries);
            // Five uses up the weekly limit of the tea, so there is one sold-out item besides the
            // one bought through the windows.
            await User.ShopNetwork.BuyItem(tea, 5);
            // Read after the tea is paid for, so that the difference below contains only the
            // second purchase.
            var (coins, notes, name) = (User.Player.Coin, User.ItemNetwork.GetItemQuantity(8007), ItemButtons[0].nameText.Value);
            await OpenItem(game, 0);
            await game.Tap("BuyConfirm/Box/Count/Most");
            await game.Until(() => game.Text("BuyConfirm/Box/Price/Cost(Clone)/Amount") == "3000");
            await game.Tap(Buy);
            // Further clicks while the purchase is under way. If one of them bought again, the
            // coins would fall by more than 3000.
            for (var i = 0; i < 3; i++) await game.Press(Key.MouseLeft);
            await game.Tap(CloseReceipt);
            await game.Until(static () => Scenes.FindObject("RewardWall(Clone)") is not null);
            await MainScreen.Leave(game, "RewardWall(Clone)");
            Assert.Equal((coins - 3000, notes + 20), (User.Player.Coin, User.ItemNetwork.GetItemQuantity(8007)));
            Assert.Equal($"{coins - 3000}", game.Text("CurrencyBar/Counter(Clone)"));
            // Sold-out goods stay in the list but cannot be pressed.
            Assert.Equal([name, "雲霧茶"], ItemButtons.Where(static goods => !goods.Get<Button>()!.Interactable).Select(static goods => goods.nameText.Value));

            // Simulate a device that wakes up and has no network for a moment.
            var (server, content) = (User.NetworkConfig.ServerURL, NetworkConfig.Develop_CDN_Url);
            // Only the address of the game server becomes unreachable; the content address stays
            // the same.
            NetworkConfig.Connect(new Uri("http://127.0.0.1:1"), new Uri(content));
            clock.Now = new DateTime(2030, 5, 20, 4, 0, 0);
            // The server clock and the game's timer are separate, so both must be moved.
            GameTimeController.GetInstance()!.StartGameTimer(clock.Now);
            await game.Frames(10);
            // Sends a request to the unreachable address and waits for its end. The reset time has
            // passed without a connection, and no dialog may have appeared.
            await User.NetworkManager.SendRequest<object>(User.NetworkConfig.ServerURL, null);
            Assert.Null(Scenes.FindObject("dialogUI"));
            NetworkConfig.Connect(new Uri(server), new Uri(content));
            // No tap follows the reconnection, so the shop must refresh by itself.
            await game.Until(() => ItemButtons[0].nameText.Value == name && ItemButtons.TrueForAll(static goods => goods.Get<Button>()!.Interactable));
        }, clock: clock);
    }

    [Fact]
    public void UnaffordableOrUnwearableItemExplainsWhy() => GameClient.Play(async game =>
    {
        await Enter(game, Dresses);
        // Relies on the order of the goods: the first places belong to units that the player owns,
        // so this index is the first dress without its unit.
        await OpenItem(game, User.SabrelNetwork.SabrelDict.Count);
        await game.Until(() => game.Text("dialogUI/Box/contentText") == "持有該角色前無法購買此商品");
        await game.Tap("dialogUI/Box/Buttons/button1");

        (User.Player.Crystal, User.Player.Crystal_Paid) = (300, 100);
        // The player has 300 + 100 = 400 crystals and the dress costs 480. The price is therefore
        // coloured and the button disabled.
        await OpenItem(game, 0);
        await game.Until(() => game.Text("BuyConfirm/Box/Price/Cost(Clone)/Amount") == "<color=#EB4960>480</color> ");
        Assert.False(Scenes.FindObject(Buy)!.Get<Button>()!.Interactable);

        // Calls the network directly, past the limits of the window. Six is one more than the
        // limit of five, so the result is null and a dialog gives the reason.
        Assert.Null(await User.ShopNetwork.BuyItem(321, 6));
        Assert.Equal("可購買數量已達上限。\n<size=24>error = Maximum_Reached</size>", game.Text("dialogUI/Box/contentText"));
    });

    [Fact]
    public void ShopOpenedFromWardrobeReturnsToUnit() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var unit = User.SabrelNetwork.SabrelDict.Values.First(static unit => unit.PresetID == 1);
        ButtonFunctionTools.OpenArmoryUI();
        // Gives the slot of this unit a name of its own, so that the tap below can find it.
        Scenes.Find<CharacterListUI>()!.slotDict[unit.ID].Object.Name = "Wanted";
        await game.Tap("Content/Wanted");
        await game.Tap("UnitPage/Page/Wardrobe");
        var dress = SkinPreset.Instance.FindBattleSkin(SkinPreset.Instance.FindAll(unit.PresetID))[0];
        await game.Tap("Buy");
        await game.Until(static () => ItemButtons.Count > 0 && Scenes.FindObject("FullScreen") is null);
        // Compares only the end of the label, which may have other text before the name of the
        // dress.
        await OpenItem(game, ItemButtons.FindIndex(goods => goods.nameText.Value.EndsWith(dress.skinName)));
        await game.Tap(Buy);
        await game.Tap(CloseReceipt);
        await game.Until(static () => Scenes.FindObject("RewardWall(Clone)") is not null);
        await MainScreen.Leave(game, "RewardWall(Clone)");
        // The windows close in the reverse order of opening: shop, wardrobe, unit page, and
        // finally the list of units.
        await game.Tap("Shop/Top/Back");
        await game.Tap("Wardrobe/Page/Top/Back");
        await game.Tap("UnitPage/Page/Top/Back");
        await game.Until(static () => CharacterListUIControl.GetInstance() is { characterListView.activeInHierarchy: true });
        // Equipping the dress shows that the purchase really belongs to the account and not only
        // to the display.
        Assert.NotNull(await User.SabrelNetwork.EquipSkin(unit.ID, isBattle: true, dress.ID));
    });

    [Fact]
    public void OnlyCompletedPaymentGrantsProduct() => GameClient.Play(async game =>
    {
        await Enter(game, Crystals);
        var (store, before) = ((LocalStore)Outside.Store, User.Player.Crystal_Total);
        // After a cancelled payment the confirmation window stays open, so the second attempt can
        // press the same button without choosing the item again.
        store.Answer = StoreAnswer.Cancel;
        await OpenItem(game, 2);
        await game.Tap("CashConfirm/Box/Answers/Yes");
        await game.Tap("dialogUI/Box/Buttons/button1");
        Assert.Equal(before, User.Player.Crystal_Total);

        store.Answer = StoreAnswer.Deliver;
        await game.Tap("CashConfirm/Box/Answers/Yes");
        await game.Tap(CloseReceipt);
        await game.Until(static () => Scenes.FindObject("RewardWall(Clone)") is not null);
        Assert.Equal(before + 990, User.Player.Crystal_Total);
    });

    /// <summary>The client cannot know whether the server has received the purchase. It returns to the title and loads the player's data again.</summary>
    [Fact]
    public void ConnectionLossDuringPurchaseReturnsToTitle() => GameClient.Play(async game =>
    {
        await Enter(game, Sundries);
        await OpenItem(game, 0);
        // The server must not stop before the window is open, so that the purchase itself meets
        // the lost connection.
        await game.Until(static () => Scenes.FindObject(Buy) is not null);
        await game.StopServer();
        await game.Tap(Buy);
        await game.Until(() => game.Text("dialogUI/Box/contentText") == "無法連線");
        await game.StartServer();
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(static () => Scenes.FindObject("m_loginButton") is not null);
    });

    /// <summary>The result screen has ten cards. Twelve companions therefore need two pages.</summary>
    [Fact]
    public void AllBoughtCompanionsAreListed() => GameClient.Play(async game =>
    {
        await Enter(game, Crystals);
        var (list, isSeen) = (Scenes.Find<GachaResultUI>(withInactive: true)!, false);
        User.UserNetworkEvent.Illustration_SB_BeforeGet.Notify().Forget();
        // The item goes to the reward wall, the twelve companions to the result list. The callback
        // may run only after the last page.
        list.ShowRewards([new Spoil(SpoilType.Item, 1002, 1), new Spoil(SpoilType.Sabrel, 1, 12)], () => isSeen = true);
        await game.Until(static () => Scenes.FindObject("RewardWall(Clone)") is not null);
        await MainScreen.Leave(game, "RewardWall(Clone)");
        for (var i = 0; i < 2; i++)
        {
            // Checked before each page is closed: closing the first ten must not end the display
            // while two are left.
            Assert.False(isSeen);
            await game.Until(() => list.Object.ActiveInHierarchy);
            await game.Tap("Arrivals/Close");
        }
        await game.Until(() => isSeen && !list.Object.ActiveSelf);
    });

    static async Task Enter(GameClient game, int shop)
    {
        await MainScreen.Enter(game);
        ButtonFunctionTools.OpenShopUI(shop, null);
        // Waits until the FullScreen object is gone too, not only until goods exist.
        await game.Until(static () => ItemButtons.Count > 0 && Scenes.FindObject("FullScreen") is null);
    }

    static async Task OpenItem(GameClient game, int place)
    {
        // Presses the button directly, since goods are chosen by their place and not by a name in
        // the scene.
        ItemButtons[place].Get<Button>()!.Click();
        await game.Frames(2);
    }
}
