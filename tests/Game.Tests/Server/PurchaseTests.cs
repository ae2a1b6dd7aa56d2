/*
 * Buys products with written store receipts and checks that the server refuses a sale beforehand
 * but still delivers whatever has been paid. Check only asks whether a product is on sale, while
 * Pay sends a receipt without asking, so the test can pay for what Check has just refused. The
 * steps build on one account and must keep their order. At the end the clock moves through two
 * later months, and a receipt of another player is tried.
 */
using Kelto.Networking;
using Server;

namespace Kelto.Tests;

public sealed class PurchaseTests : IDisposable
{
    const int Scroll = 8008, Most = 9999, BuySomething = 106;

    readonly string folder = Directory.CreateTempSubdirectory("server").FullName;
    readonly ServerClock clock = new(new DateTime(2030, 5, 14, 12, 0, 0));
    /// <summary>
    /// Gives each receipt its own number, so that paying twice for a product makes two different
    /// purchases.
    /// </summary>
    int receipts;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The server checks a purchase before the payment. A product that is already paid is given in any case, by mail or in the next season if necessary.
    /// </summary>
    [Fact]
    public async Task PaidProductIsGivenEvenIfItIsNoLongerOnSale()
    {
        await using var server = await GameServer.Start(Operations.All.Add("test/fill", account =>
        {
            // The scrolls are at their maximum, so those of the package have to come by mail.
            account.Items[Scroll].Quantity = Most;
            account.Pass!.Exp = 1;
            return null;
        }), folder, Content.FindShippedFolder(), clock);
        using var client = new ServerClient(server.Address);
        var login = await client.LogIn();

        Assert.Equal(SBErrorCode.No_Subscription, await Check("package1"));
        await Pay("monthly1");
        Assert.Equal(SBErrorCode.Success, await Check("package1"));
        Assert.Equal(QuestState.Completed, (await client.LogIn(login.Account)).QuestList.Single(static quest => quest.PresetID == BuySomething).State);
        await client.Ask<object>("test/fill");
        var letters = await Letters();
        // Paid twice without a check in between. The server must accept both, although it refuses
        // a further sale afterwards.
        foreach (var _ in new int[2]) await Pay("package1");
        Assert.Equal(SBErrorCode.Maximum_Reached, await Check("package1"));
        // Letters sorts by ID, so cutting off the earlier count leaves the mails that the two
        // payments brought.
        var surplus = (await Letters())[letters.Count..];
        Assert.Equal([(Scroll, 10), (Scroll, 10)], surplus.Select(mail => (mail.SpoilList.Single().spoilID, mail.SpoilList.Single().quantity)));

        Assert.Equal(SBErrorCode.Success, await Check("pass"));
        foreach (var _ in new int[2]) await Pay("pass");
        Assert.Equal(SBErrorCode.Maximum_Reached, await Check("pass"));
        await Pay("crystal6");
        // The second payment is for the next season in which the player earns something, not for an idle one.
        foreach (var month in new[] { 6, 7 })
        {
            clock.Now = new DateTime(2030, month, 1, 4, 1, 0);
            // Holds in both months: the player earns nothing in June, so the second pass is still
            // there in July.
            Assert.True((await client.LogIn(login.Account)).Pass!.UnlockExtra);
            // The count must stay at 2, so the idle month adds no such mail.
            Assert.Equal(2, (await Letters()).Count(static mail => mail.MailTitle == "還沒來拿的東西"));
        }

        // The receipt names the next player ID, not the one logged in. The refusal arrives as a
        // flag in a reply without error code, which is why Ask still succeeds.
        var (json, signature) = new StoreReceipt("somebody else's", "mistyroad.crystal6", login.Player.ID + 1).Write();
        var stolen = new PurchaseAndroidReq { json = json, signature = signature, productName = "mistyroad.crystal6" };
        Assert.False((await client.Ask<PurchaseResMsg>("shop/purchaseandroid", stolen)).isPurchasingSucceed);

        Task<SBErrorCode> Check(string product) => client.Try("shop/checkpurchase", new CheckPurchaseReq { productName = $"mistyroad.{product}" });

        async Task<List<Mail>> Letters() => [.. (await client.Ask<GetAllMailsMessage>("mailbox/checkmail")).Mails.OrderBy(mail => mail.ID)];

        async Task Pay(string product)
        {
            product = $"mistyroad.{product}";
            var (json, signature) = new StoreReceipt($"{++receipts}", product, login.Player.ID).Write();
            var reply = await client.Ask<PurchaseResMsg>("shop/purchaseandroid", new PurchaseAndroidReq { json = json, signature = signature, productName = product });
            // Ask checks only the error code of the response, so a refused receipt would go
            // unnoticed without this.
            Assert.True(reply.isPurchasingSucceed, $"{product}: {reply.errorCode}");
        }
    }
}
