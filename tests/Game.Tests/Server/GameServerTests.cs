/*
 * Starts real servers on a temporary folder and checks what they promise over HTTP: confirmed
 * changes are stored, failed ones undone, and foreign requests refused. Most tests call Start,
 * which adds small test operations to the game's own, and then talk to the server through one or
 * more ServerClient objects. In these tests Ask is used where an answer is needed, Try where the
 * game's error code matters, and Send where the HTTP status does. The folder outlives a single
 * server, so a test can dispose one, alter the files and start another on the same data.
 */
using Kelto.Networking;
using Newtonsoft.Json.Linq;
using Server;

namespace Kelto.Tests;

public sealed class GameServerTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("server").FullName;

    /// <summary>
    /// The switch is static, so it stays off for other tests in the same process too.
    /// </summary>
    public GameServerTests() => Log.ToConsole = false;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task ConfirmedChangesSurviveARestartAndFailedOnesAreUndone()
    {
        Networking.Account account;
        await using (var server = await Start())
        {
            using var client = new ServerClient(server.Address);
            Assert.Equal(SBErrorCode.Unauthorized, await client.Try("test/set", 7));
            account = (await client.LogIn()).Account;
            // The operation is registered as "test/set", so this call also shows that upper and
            // lower case in a path do not matter.
            await client.Ask<JToken>("Test/Set", 7);
            // The operation writes 8 before it refuses, and the next one writes 9 before it
            // throws. The 7 read further down proves that both writes were taken back.
            Assert.Equal(SBErrorCode.Stage_Not_Open, await client.Try("test/refuse", 8));
            Assert.Equal(500, await client.Send("test/fail", "9"));
            Assert.Equal(400, await client.Send("test/set", "{ not json"));
            Assert.Equal(404, await client.Send("test/unknown", "null"));
            // Two million spaces exceed the accepted size, so the answer is 413 and not the 400
            // that malformed JSON gets.
            Assert.Equal(413, await client.Send("test/set", new string(' ', 2_000_000)));
            Assert.Equal(7, await client.Ask<int>("test/get"));

            // Simulate a locked disk.
            var copy = Path.Combine(folder, $"{account.ID}.json.copy");
            File.Delete(copy);
            // A directory that occupies the path of the copy makes writing a file there fail. The
            // change to 8 must then be reported as not stored, and also vanish from memory, as the
            // next read shows.
            Directory.CreateDirectory(copy);
            Assert.Equal(SBErrorCode.Storage_Closed, await client.Try("test/set", 8));
            Assert.Equal(7, await client.Ask<int>("test/get"));
            Directory.Delete(copy);
            // Saving must work again without a restart. Because 9 is stored before 7, a restart
            // that fell back to the state before the last would return 9 and fail the check below.
            await client.Ask<JToken>("test/set", 9);
            await client.Ask<JToken>("test/set", 7);
        }

        // Simulate a process that was killed while it wrote the next state.
        File.WriteAllText(Path.Combine(folder, $"{account.ID}.json.new"), "{\"Player\":");
        await using var restarted = await Start();
        using var newClient = new ServerClient(restarted.Address);
        await newClient.LogIn(account);
        Assert.Equal(7, await newClient.Ask<int>("test/get"));
        // A further write shows that the unfinished file left in the folder does not hinder later
        // saves.
        await newClient.Ask<JToken>("test/set", 8);
        Assert.Equal(8, await newClient.Ask<int>("test/get"));
    }

    [Fact]
    public async Task ServerFinishesRequestsBeforeItStops()
    {
        // The completion source tells the test that the operation is running. Without it, the
        // server could be disposed before the request had arrived, and the test would prove
        // nothing.
        var (started, isFinished) = (new TaskCompletionSource(), false);
        var server = await GameServer.Start(Operations.All.Add("test/slow", _ =>
        {
            started.SetResult();
            Thread.Sleep(1500); // Block the web server itself for more than a second.
            isFinished = true;
            return null;
        }), folder, Content.FindShippedFolder());
        using var client = new ServerClient(server.Address);
        await client.LogIn();
        // Not awaited here, because the request has to be in progress while the server is being
        // disposed.
        var response = client.Send("test/slow", "null");
        await started.Task;
        await server.DisposeAsync();
        // DisposeAsync may return only after the operation has ended. If it gave up during the
        // sleep of 1.5 seconds, the flag would still be false.
        Assert.True(isFinished);
        // The operation ran to its end, yet the caller gets a failed request. A client therefore
        // cannot conclude from this error that its change was not made.
        await Assert.ThrowsAsync<HttpRequestException>(() => response);
    }

    [Fact]
    public async Task ServerDeliversOnlyContentFiles()
    {
        var file = ContentFile.Of("hello"u8);
        File.WriteAllText(Path.Combine(folder, file.Name), "hello");
        File.WriteAllText(Path.Combine(folder, ContentFile.LatestName), file.ToString());
        File.WriteAllText(Path.Combine(folder, "account"), "{}");
        // The same folder serves for accounts and for content, so the file "account" lies right
        // beside the deliverable one. Only the check of the requested name keeps it from being
        // sent.
        await using var server = await GameServer.Start(new Operations(), folder, folder);
        Assert.Equal("hello", await Get(file.Name));
        Assert.Equal(file.ToString(), await Get("latest"));
        // The encoded paths stand for "../account" and "..\account", written so that HttpClient
        // does not resolve them itself. The 64 zeros name a file that does not exist, and the
        // empty name asks for the folder.
        foreach (var path in (string[])["account", "%2e%2e%2faccount", "..%5caccount", new string('0', 64), ""])
            Assert.Equal("404", await Get(path));

        async Task<string> Get(string name)
        {
            using var http = new HttpClient();
            using var reply = await http.GetAsync(server.ContentAddress + name);
            return reply.IsSuccessStatusCode ? await reply.Content.ReadAsStringAsync() : $"{(int)reply.StatusCode}";
        }
    }

    /// <summary>Web pages and other programs find the port, but they do not know the secret of this start.</summary>
    [Fact]
    public async Task RequestsOfOthersAreRejected()
    {
        await using var server = await Start();
        var login = new Uri(server.Address, "account/login");
        // The leading slash replaces the whole path of the server's address, so the part that is
        // specific to this start is lost. The next two requests keep the path but carry a foreign
        // Host or Origin.
        Assert.Equal(403, await Post(new Uri(login, "/account/login")));
        Assert.Equal(403, await Post(login, "Host", $"example.com:{login.Port}"));
        Assert.Equal(403, await Post(login, "Origin", "https://example.com"));
        // A login would create an account file, so the empty folder shows that the refused
        // requests had no effect. The same request without a foreign header then succeeds.
        Assert.Empty(Directory.GetFiles(folder));
        Assert.Equal(200, await Post(login));

        static async Task<int> Post(Uri address, string header = "X", string value = "")
        {
            using var http = new HttpClient { DefaultRequestHeaders = { { header, value } } };
            using var reply = await http.PostAsync(address, new StringContent("{}"));
            return (int)reply.StatusCode;
        }
    }

    /// <summary>It is unknown whose account is in the damaged file. If a player's account is not found, the error message mentions the damage.</summary>
    [Fact]
    public async Task DamagedAccountDoesNotBlockTheGoogleBindingOfAnother()
    {
        File.WriteAllText(Path.Combine(folder, "123456789.json"), "{");
        await using var server = await Start();
        using var client = new ServerClient(server.Address);
        await client.LogIn();
        var reply = await client.Ask<AddGoogleOAuthResponse>("account/addgoogleoauth", new AddGoogleOAuthRequest { IdToken = "google:afu:secret" });
        // The user ID is the middle part of the token, between the two colons.
        Assert.Equal("afu", reply.googleUserId);
        Assert.Equal([SBErrorCode.Success, SBErrorCode.Storage_Damaged], [await Continue("google:afu:secret"), await Continue("google:amei:secret")]);

        Task<SBErrorCode> Continue(string token) => client.Try("account/continueaccount", new ContinueAccountRequest { platform = "Google", IdToken = token });
    }

    [Fact]
    public async Task RequestSentTwiceAtOnceCountsOnce()
    {
        await using var server = await Start();
        using var client = new ServerClient(server.Address);
        var account = (await client.LogIn()).Account;
        await client.Ask<object>("account/checkloginbonus");
        const int outfit = 1101, morning = 101, freeDraw = 6;

        // Exactly one of the two answers must be this error. If both requests passed the check of
        // the limit before either was counted, neither would be refused.
        Assert.Single(await SendTwice("shop/buyitem", new BuyItemMsg { itemID = outfit, number = 1 }), SBErrorCode.Maximum_Reached);
        Assert.Single(await SendTwice("quest/ReceiveQuest", new ReceiveQuestReq { questIds = [morning] }), SBErrorCode.Quest_OverTime);
        Assert.Single(await SendTwice("workshop/newseiko", new SeikoReq { typeID = 1, gachaType = freeDraw }), SBErrorCode.Seiko_DailyFree_Over_Limit);

        var mail = (await client.Ask<GetAllMailsMessage>("mailbox/checkmail")).Mails[0];
        var coins = (await client.LogIn(account)).Player.Coin;
        // The answers are not compared here. Instead, the coins must have grown by the mail's
        // amount once, which is checked with a fresh login.
        await SendTwice("mailbox/receiveMailSpoil", new ReceiveMailSpoilMessage
        {
            MailID = mail.ID, BoolList = [.. mail.SpoilList.Select(_ => true)],
        });
        Assert.Equal(coins + mail.SpoilList.Single(gift => gift.spoilID == (int)Currency.Coin).quantity, (await client.LogIn(account)).Player.Coin);

        // Both requests are started before either is awaited, so they can overlap on the server.
        Task<SBErrorCode[]> SendTwice(string path, object request) => Task.WhenAll(client.Try(path, request), client.Try(path, request));
    }

    [Fact]
    public async Task SimultaneousFirstLoginsCreateOneAccount()
    {
        await using var server = await Start();
        var devices = Enumerable.Range(0, 6).Select(_ => new ServerClient(server.Address)).ToList();
        // All six devices present the same Facebook identity while no account for it exists yet.
        // The server has to let one create the account and the others find it.
        var logins = await Task.WhenAll(devices.Select(device
            => device.Ask<LoginResponseMessage>("account/login", new LoginMessage { Operation = "Facebook", IdToken = "facebook:afu:secret" })));
        Assert.Single(logins.DistinctBy(login => login.Account.ID));
        // The logins share one account, and only one session stays valid, so five of the six
        // devices must get an error.
        var answers = await Task.WhenAll(devices.Select(device => device.Try("account/getservertime", null)));
        Assert.Single(answers, SBErrorCode.Success);
        devices.ForEach(device => device.Dispose());
    }

    /// <summary>The first response with the new password is lost.</summary>
    [Fact]
    public async Task OldPasswordWorksUntilTheNewOneIsUsed()
    {
        await using var server = await Start();
        using var old = new ServerClient(server.Address);
        using var next = new ServerClient(server.Address);
        var account = (await old.LogIn()).Account;
        var code = (await old.Ask<GenerateContinuationCodeResponse>("account/generatecontinuationcode")).ContinuationCode;
        var request = new ContinueAccountRequest { platform = "ContinuationCode", PlayerCode = account.PlayerID, IdToken = code };

        // The answer is dropped to play the lost response. The server has issued a new password by
        // now, but nobody has used it.
        await next.Ask<ContinueAccountResponse>("account/continueaccount", request);
        await old.LogIn(account);
        // The same code must work a second time, because a client that lost the response can only
        // repeat its request.
        var movedAccount = (await next.Ask<ContinueAccountResponse>("account/continueaccount", request)).Account;
        // This first login with the new credentials completes the move. From here on the old
        // password and the code are both refused, which the last two checks confirm.
        Assert.Equal(account.ID, (await next.LogIn(movedAccount)).Account.ID);
        Assert.Equal(SBErrorCode.Parameter_Error, await old.Try("account/login", new LoginMessage
        {
            AccountID = account.ID, Password = account.Password, TransferCode = account.TransferCode,
        }));
        Assert.Equal(SBErrorCode.ContinuationCode_Error, await next.Try("account/continueaccount", request));
    }

    /// <summary>
    /// The operations use ErrandSlotNumber as a plain number to store and read back. The two
    /// failing ones change it before they throw, since otherwise there would be nothing to undo. A
    /// Rejection reaches the client as its game error code, any other exception as HTTP status 500.
    /// </summary>
    Task<GameServer> Start() => GameServer.Start(Operations.All
        .Add<int>("test/set", (account, level) => account.Player.ErrandSlotNumber = level)
        .Add("test/get", account => account.Player.ErrandSlotNumber)
        .Add<int>("test/refuse", (account, level) =>
        {
            account.Player.ErrandSlotNumber = level;
            throw new Rejection(SBErrorCode.Stage_Not_Open);
        })
        .Add<int>("test/fail", (account, level) =>
        {
            account.Player.ErrandSlotNumber = level;
            throw new InvalidOperationException("oh");
        }), folder, Content.FindShippedFolder());
}
