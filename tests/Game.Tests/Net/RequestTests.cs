/*
 * Sends shop and quest requests to a local server and checks what good, faulty, late or missing
 * replies leave behind in the player's state. A test passes its Session a function that produces
 * the reply to each request, often chosen by a captured counter. It then starts requests through
 * session.Run and inspects the results, the player data and how many requests arrived. The test of
 * background requests needs no server and uses a bare World.
 */
using System.Net;
using Kelto.Networking;
using static Kelto.Tests.TestServer;

namespace Kelto.Tests;

/// <summary>Requests to a server that answers well, slowly, wrongly or not at all.</summary>
public class RequestTests
{
    /// <summary>
    /// A plain string becomes a 200 reply with a matching Content-Length through the conversion of
    /// Answer, while an explicit Answer sets another status or the exact bytes. "nobody there"
    /// closes the connection without a byte, and "silence" also sends nothing but leaves it open.
    /// Several entries put a valid change next to the fault, so a client that applied changes
    /// before checking the whole reply would be caught.
    /// </summary>
    static readonly Dictionary<string, Answer> brokenResponses = new()
    {
        ["no JSON"] = "<html>",
        ["empty"] = "",
        ["nothing in it"] = """{"error": 0}""",
        ["no object"] = "[5]",
        ["cut off"] = """{"error": 0, "data": {"SnapshotList": [{"SnapshotType": 44, "JObject": {"data": 7}}""",
        ["more behind it"] = """{"error": 0, "data": {}} {}""",
        ["wrong type"] = """{"error": 0, "data": {"DropsList": 5, "SnapshotList": [{"SnapshotType": 44, "JObject": {"data": 7}}]}}""",
        ["wrong total"] = CreateChange("""{"data": "many"}"""),
        ["huge total"] = CreateChange("""{"data": 99999999999}"""),
        ["no total"] = CreateChange("{}"),
        ["refused"] = """{"error": 20001, "data": {"SnapshotList": [{"SnapshotType": 44, "JObject": {"data": 7}}]}}""",
        ["not there"] = Answer.Create("{}", "404 Not Found"),
        ["out of order"] = Answer.Create("""{"error": 0, "data": {}}""", "500 Internal Server Error"),
        ["nobody there"] = new Answer("", ClosesConnection: true),
        ["lost half-way"] = new Answer("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\n{\"error\": 0, \"data\": {}", ClosesConnection: true),
        ["silence"] = new Answer(""),
    };

    /// <summary>
    /// Hands over the keys alone, so that a failed case is reported under its readable name and the
    /// test looks up the reply itself.
    /// </summary>
    public static TheoryData<string> BrokenReplies => [.. brokenResponses.Keys];

    /// <summary>The first response is correct, so that the connection has already worked.</summary>
    [Theory]
    [MemberData(nameof(BrokenReplies))]
    public void BrokenResponseChangesNothing(string kind)
    {
        // Request 1 gets a valid reply and later ones get the broken one. The final count of 2
        // also shows that the client did not repeat the failed request, which would make it 3.
        var requests = 0;
        using var session = new Session((_, _) => ++requests == 1 ? """{"error": 0, "data": {}}""" : brokenResponses[kind]);
        Assert.NotNull(session.Run(() => session.User.ShopNetwork.BuyItem(1, 1)));

        // No byte arrives in this case and the connection stays open, so the time limit has to end
        // the request. It is lowered after the first request, which keeps the normal limit.
        if (kind == "silence") session.User.NetworkManager.ResponseTimeout = 0.2;
        var isDone = false;
        Assert.Null(session.Run(() => session.User.ShopNetwork.BuyItem(1, 1, _ => isDone = true)));
        Assert.Equal((false, 0, 2), (isDone, session.User.Player.Coin, requests));
    }

    /// <summary>The server answers the first request later than the second one.</summary>
    [Fact]
    public void LaterOfTwoRequestsDecidesTheState()
    {
        var coins = 0;
        using var session = new Session(async (_, _) =>
        {
            // The number is taken before the delay. If it were read afterwards, the second request
            // could already have raised it, and both replies might carry 2.
            var currentCoins = ++coins;
            if (currentCoins == 1) await Task.Delay(100);
            return CreateChange($$"""{"data": {{currentCoins}}}""");
        });
        var shop = session.User.ShopNetwork;
        Assert.Equal(2, session.Run(() => Task.WhenAll(shop.BuyItem(1, 1), shop.BuyItem(1, 1))).OfType<ShopRes>().Count());
        Assert.Equal(2, session.User.Player.Ore);
    }

    /// <summary>The first one is a background request. The player's own request must not wait for the same silent server again.</summary>
    [Fact]
    public void RequestBehindAnUnansweredOneFailsWithIt()
    {
        var requests = 0;
        using var session = new Session((_, _) => ++requests == 1 ? new Answer("") : """{"error": 0, "data": {}}""");
        var shop = session.User.ShopNetwork;
        session.User.NetworkManager.ResponseTimeout = 0.5;
        // The server has a good reply ready for request 2, yet both calls must return null,
        // because the second one fails together with the first.
        Assert.Equal([null, null], session.Run(() => Task.WhenAll(shop.BuyItem(1, 1), shop.BuyItem(1, 1))));
        Assert.NotNull(session.Run(() => shop.BuyItem(1, 1)));
        // Three calls but two arrivals: the second call ended without reaching the server, and the
        // third one got the valid reply.
        Assert.Equal(2, requests);
    }

    /// <summary>Also with an unusable proxy and an invalid device ID.</summary>
    [Fact]
    public void WaitingRequestKeepsItsWholeTimeLimit()
    {
        using var session = new Session(async (_, _) =>
        {
            await Task.Delay(400);
            return """{"error": 0, "data": {}}""";
        });
        // The default proxy belongs to the whole process, so it is put back even if an assertion
        // fails. Otherwise other tests would inherit the broken one.
        var proxy = HttpClient.DefaultProxy;
        HttpClient.DefaultProxy = new BrokenProxy();
        try
        {
            // An HTTP header value cannot contain a line break, so the requests must get through
            // although this ID is unusable as one.
            Settings.Set("DeviceID", "a\r\nb");
            session.User.NetworkManager.ResponseTimeout = 2;
            // One after another, six replies of 0.4 s take 2.4 s, more than the limit of 2 s. The
            // time spent waiting for earlier requests must therefore not count.
            Assert.DoesNotContain(null, session.Run(() => Task.WhenAll(Enumerable.Range(0, 6).Select(_ => session.User.ShopNetwork.BuyItem(1, 1)))));
        }
        finally
        {
            HttpClient.DefaultProxy = proxy;
        }
    }

    [Fact]
    public void ChangesAreAppliedInOrderAndRaiseOneEvent()
    {
        // Type 23 occurs twice and the later value must win: 3 + 1 from type 24 gives 4 crystals.
        // The list [7, 3] and the single 5 give the collection 3 5 7. Item 8 is added and removed
        // again within the same reply, and the entry of type 99 must not disturb the others.
        using var session = new Session((_, _) => """
            {"error": 0, "new": 1, "data": {"new": 1, "SnapshotList": [
                {"SnapshotType": 23, "JObject": {"data": 5}}, {"SnapshotType": 24, "JObject": {"data": 1}}, {"SnapshotType": 23, "JObject": {"data": 3}},
                {"SnapshotType": 99, "JObject": {"what": "?"}},
                {"SnapshotType": 20, "JObject": {"data": [7, 3]}}, {"SnapshotType": 19, "JObject": {"data": 5}},
                {"SnapshotType": 11, "JObject": {"ID": 8, "PresetID": 40, "Quantity": 2}}, {"SnapshotType": 12, "JObject": {"data": 8}},
                {"SnapshotType": 34, "JObject": {"data": {"PresetID": 6, "State": 1, "UpdateTime": "2025-03-04T05:06:07"}}}]}}
            """);
        var (user, events) = (session.User, new List<string>());
        // The handlers read the state at the moment of the event, so the list shows the order and
        // number of events as well as what a listener sees.
        user.UserNetworkEvent.UpdateTopMainUIPlayerCrystal.Register(() => events.Add($"crystals {user.Player.Crystal_Total}"));
        user.UserNetworkEvent.UpdateIllustration.Register(() => events.Add("collection " + string.Join(' ', user.IllustrationNetwork.Illustration.SabrelGetList)));
        user.UserNetworkEvent.UpdateItem.Register(id => events.Add($"item {user.ItemNetwork.ItemDict[id].Quantity}"));
        user.UserNetworkEvent.RemoveItem.Register(id => events.Add($"no item {user.ItemNetwork.ItemDict.Count}"));

        Assert.True(session.Run(() => user.QuestNetwork.RefreshQuestList()));
        // The item events come first, one for each change. Crystals and collection follow once
        // each with their final values, although their changes stand earlier in the reply.
        Assert.Equal(["item 2", "no item 0", "crystals 4", "collection 3 5 7"], events);
        Assert.Equal(new DateTime(2025, 3, 4, 5, 6, 7), user.QuestNetwork.QuestDict[6].UpdateTime);
    }

    /// <summary>The player may have returned to the title, where these requests are not allowed.</summary>
    [Fact]
    public void BackgroundRequestEndsWithItsScreen()
    {
        using var world = new World();
        var (screen, attempts) = (new SceneObject("Screen").Add<Group>(), 0);
        world.Run(async () =>
        {
            var request = BackgroundRequest.Retry(screen, _ =>
            {
                attempts++;
                return Task.FromResult(false);
            });
            // Each attempt reports false, which gives Retry a reason to go on. Destroying the
            // screen must end it with false after a single attempt.
            screen.Object.Destroy();
            Assert.False(await request);
        });
        Assert.Equal(1, attempts);
    }

    /// <summary>
    /// Directs each destination to port 1 of this machine and exempts none, so requests that used
    /// it would not reach the test server.
    /// </summary>
    sealed class BrokenProxy : IWebProxy
    {
        public ICredentials? Credentials { get; set; }

        public Uri GetProxy(Uri destination) => new("http://127.0.0.1:1");

        public bool IsBypassed(Uri host) => false;
    }

    /// <summary>
    /// With three dollar signs, {{{second}}} is the placeholder and shorter runs of braces stay
    /// text. For {"data": 2} the end becomes "JObject": {"data": 2}}]}}.
    /// </summary>
    static string CreateChange(string second) => $$$"""{"error": 0, "data": {"SnapshotList": [{"SnapshotType": 44, "JObject": {"data": 7}}, {"SnapshotType": 3, "JObject": {{{second}}}}]}}""";
}
