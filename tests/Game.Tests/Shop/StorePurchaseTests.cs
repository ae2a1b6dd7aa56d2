/*
 * Interrupts purchases at different moments and checks that the crystals arrive once, no matter
 * how often the store delivers. Store.Answer and PaymentSeconds decide how the local store
 * behaves, and DoPurchasing starts a purchase through the game's controller. Calling
 * InitIapController again plays the part of a new start, at which open purchases are completed.
 * The balance before the purchase plus multiples of CrystalsInProduct is the measure of success,
 * and the dialog text tells what the player learns.
 */
using Kelto.Networking;
using Newtonsoft.Json;
using Server;

namespace Kelto.Tests;

/// <summary>Tests purchases with real money. Whatever interrupts a purchase, the player receives the paid product exactly once.</summary>
public sealed class StorePurchaseTests
{
    const string Product = "mistyroad.crystal3", Confirm = "dialogUI/Box/Buttons/button1", Content = "dialogUI/Box/contentText";
    /// <summary>
    /// Must match the content of Product, because the expected balances are calculated from it.
    /// </summary>
    const int CrystalsInProduct = 990;

    static LocalStore Store => (LocalStore)Outside.Store;

    [Fact]
    public void DoubleTapAndDoubleDeliveryGrantProductOnce() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var (before, thanks) = (User.Player.Crystal_Total, new List<string>());
        (Store.Answer, Store.PaymentSeconds) = (StoreAnswer.DeliverTwice, 0.2f);
        // ToList starts both purchases at once; without it, Select would start nothing until
        // WhenAll. The payment takes 0.2 seconds, so the second tap comes while the first purchase
        // is open.
        var purchases = new[] { "first", "second" }.Select(name => GameManager.IAPController!.DoPurchasing(Product, () => thanks.Add(name))).ToList();
        var outcomes = await Task.WhenAll(purchases);
        // The second attempt is refused, and its callback must not run either.
        Assert.Equal([true, false], outcomes);
        // Leaves time for the second delivery, which must change nothing and show no message.
        await game.Frames(20);
        Assert.Equal(["first"], thanks);
        Assert.Equal(before + CrystalsInProduct, User.Player.Crystal_Total);
        Assert.Null(game.Text(Content));
        Assert.Single(((LocalAnalytics)Outside.Analytics).Events, static sent => sent.StartsWith("一箱隕鐵 1 TWD 490"));
    });

    [Fact]
    public void InterruptedPurchaseIsCompletedAtNextStart() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var before = User.Player.Crystal_Total;

        // The game was closed before the server received the purchase.
        Store.Answer = StoreAnswer.DeliverLater;
        // The result is false although the purchase is not lost: the store delivers it at the next
        // start.
        Assert.False(await GameManager.IAPController!.DoPurchasing(Product));
        await game.Until(() => game.Text(Content) == "購買沒有完成。");
        await game.Tap(Confirm);
        await Reopen(before + CrystalsInProduct);

        // The server has granted the product, but the store cannot save the confirmation because the disk is full.
        Store.Answer = StoreAnswer.Deliver;
        // Buys from the store without the controller, so that the grant by the server and the
        // confirmation to the store can be separated.
        var purchase = (await Store.Buy(Product))!;
        // The receipt is JSON inside JSON: its Payload is a string that must be parsed again to
        // get the signed text and the signature.
        var payload = JsonConvert.DeserializeObject<GooglePlayPayload>(JsonConvert.DeserializeObject<Reciept>(purchase.Receipt)!.Payload)!;
        Assert.True((await User.ShopNetwork.PurchaseAndroid(payload.json, payload.signature, Product))!.isPurchasingSucceed);
        // A folder with the name of the store's temporary file prevents it from being written,
        // which has the effect of a full disk. Confirm still returns true.
        var blocked = Directory.CreateDirectory(Path.Combine(DataFolder.Path, "Store.json.new"));
        Assert.True(Store.Confirm(purchase));
        blocked.Delete();
        // The store delivers the unsaved purchase again. The player is thanked, but the balance is
        // before + 1980 and not before + 2970, since the server has already granted it.
        await Reopen(before + 2 * CrystalsInProduct);
        // False, because the restart has already confirmed this purchase.
        Assert.False(Store.Confirm(purchase));

        // Both purchases are complete now, so a further start grants nothing.
        GameManager.GetInstance()!.InitIapController();
        await game.Frames(20);
        Assert.Null(game.Text(Content));
        Assert.Equal(before + 2 * CrystalsInProduct, User.Player.Crystal_Total);

        async Task Reopen(int crystals)
        {
            GameManager.GetInstance()!.InitIapController();
            await game.Until(() => game.Text(Content) == "已買到「一箱隕鐵」，謝謝惠顧。");
            await game.Tap(Confirm);
            Assert.Equal(crystals, User.Player.Crystal_Total);
        }
    });

    [Fact]
    public void ConnectionLossDelaysProductUntilNextLogin() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var before = User.Player.Crystal_Total;
        // The payment must last longer than the ten frames below, so that the server is gone when
        // the store delivers.
        Store.PaymentSeconds = 0.5f;
        var purchase = GameManager.IAPController!.DoPurchasing(Product);
        await game.Frames(10);
        await game.StopServer();
        Assert.False(await purchase);
        await game.Until(() => game.Text(Content)?.StartsWith("付款已經完成") == true);
        // The loading screen must not stay over the message.
        Assert.False(LoadUI.IsNeeded);

        await game.StartServer();
        await game.Tap(Confirm);
        // The confirmation has led back to the title. Logging in is what delivers the product.
        await game.Tap("m_loginButton");
        await game.Until(() => game.Text(Content) == "已買到「一箱隕鐵」，謝謝惠顧。");
        Assert.Equal(before + CrystalsInProduct, User.Player.Crystal_Total);
    });

    /// <summary>The disk is full for some time after the payment. The player cannot pay again in the meantime.</summary>
    [Fact]
    public void ProductArrivesWhenDiskHasSpaceAgain()
    {
        // The test runs its own server, because it needs access to the folder with the accounts.
        // The folder is deleted only after Play has ended and the server is disposed.
        var folder = Directory.CreateTempSubdirectory("server");
        GameClient.Play(async game =>
        {
            // Content needs its namespace here, because the constant of the same name in this
            // class hides the type.
            await using var server = await GameServer.Start(Operations.All, folder.FullName, Engine.Content.FindShippedFolder());
            NetworkConfig.Connect(server.Address, server.ContentAddress);
            await MainScreen.Enter(game);
            var before = User.Player.Crystal_Total;
            Store.PaymentSeconds = 0.5f;
            var purchase = GameManager.IAPController!.DoPurchasing(Product);
            await game.Frames(10);
            var copy = Path.Combine(folder.FullName, $"{User.Player.ID}.json.copy");
            File.Delete(copy);
            // A folder in place of the copy prevents the server from saving the account. The file
            // must be deleted first, since both cannot have the same path.
            Directory.CreateDirectory(copy);
            Assert.False(await purchase);
            // Runs twice to show that the message returns after being closed and that a new
            // payment is still refused.
            foreach (var _ in new int[2])
            {
                await game.Until(() => game.Text(Content)?.StartsWith("付款已經完成，不用再付一次") == true);
                await game.Tap(Confirm);
                Assert.False(await GameManager.IAPController!.DoPurchasing(Product));
            }
            Directory.Delete(copy);
            // Nothing is tapped after the space is free again, so the open purchase must be
            // retried without the player.
            await game.Until(() => game.Text(Content) == "已買到「一箱隕鐵」，謝謝惠顧。");
            Assert.Equal(before + CrystalsInProduct, User.Player.Crystal_Total);
            Assert.NotEmpty(game.TakeErrors());
        });
        folder.Delete(recursive: true);
    }

    [Fact]
    public void UnavailableProductIsRejectedBeforePayment() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        const string package = "mistyroad.package1", line = "dialogUI_mini/Box/contentText", close = "dialogUI_mini/Box/button";
        Store.Unavailable.Add(Product);
        // Three different reasons: an unknown product, one that the store does not offer, and a
        // package that the store has no subscription for.
        foreach (var (product, words) in new[] { ("nothing", "找不到這項商品。"), (Product, "這項商品目前無法購買。"), (package, "沒有訂閱") }) await Refuse(product, words);
        Store.IsReachable = false;
        // Sets up the controller again, so that it meets the unreachable store. Product is still
        // marked unavailable, but the connection message takes precedence.
        GameManager.GetInstance()!.InitIapController();
        await Refuse(Product, "商店連線失敗，請稍後再試。");

        async Task Refuse(string product, string words)
        {
            Assert.False(await GameManager.IAPController!.DoPurchasing(product));
            Assert.Equal(words, game.Text(line));
            await game.Tap(close);
        }
    });

    [Fact]
    public void ServerConfirmsCardPayment() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var (before, service) = (User.Player.Crystal_Total, (LocalCardService)Outside.Card);
        var bridge = new SceneObject("Card").Add<MyCardPurchasingController>();
        // Starting the payment through this method is not supported here, so the test sets the
        // product and the code itself and then calls StartPay.
        bridge.DoPurchasing(IAPProductPreset.Instance.FindProductName(Product)!);
        Assert.Equal("這個平台不支援此功能。", game.Text(Content));

        (bridge.ProductName, bridge.AuthCode) = (Product, (await User.ShopNetwork.MyCardGetAuthCode(Product, false))!.AuthCode);
        // Without a result, only the dialog of the service can be checked.
        service.Result = null;
        bridge.StartPay();
        Assert.StartsWith("Notification: ", service.LastDialog);
        // With this result the payment counts as completed, and the product follows after the
        // server has confirmed it.
        service.Result = new SDKResult { ReturnCode = "1" };
        bridge.StartPay();
        await game.Until(() => game.Text(Content) == "已買到「一箱隕鐵」，謝謝惠顧。");
        Assert.Equal(before + CrystalsInProduct, User.Player.Crystal_Total);

        // The server does not know this code. The message therefore ends with the server's reason,
        // not with the text "No." from the reply.
        bridge.AuthCode = "invented";
        await bridge.PayCompleted("{\"ReturnCode\":\"7\",\"ReturnMsg\":\"No.\"}");
        Assert.Equal("「一箱隕鐵」已付款，但還沒送到。\n請重新登入再看看；若仍未收到，請聯絡客服。\n交易不存在", game.Text(Content));
        // A reply that is not JSON must neither throw nor grant anything: the balance still
        // contains the product once.
        await bridge.PayCompleted("<html>");
        Assert.Equal(before + CrystalsInProduct, User.Player.Crystal_Total);
    });
}
