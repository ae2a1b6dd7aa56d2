/*
 * Measures whole HTTP requests to a GameServer that runs in this process on a temporary folder.
 * Start logs in with an empty message to get an account, keeps its credentials for later logins,
 * and then calls an extra operation that fills the account with Units units. Both benchmarks send
 * their request through Ask, which blocks until the reply has been read and throws if the reply
 * reports an error.
 */
using System.Text;
using BenchmarkDotNet.Attributes;
using Kelto;
using Kelto.Networking;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Server;

/// <summary>
/// Requests to the built-in server, until the changes are saved on the disk. A small change should take almost the same time for a small and a large account.
/// </summary>
public class ServerBenchmarks
{
    readonly string folder = Directory.CreateTempSubdirectory("benchmark").FullName;
    readonly HttpClient http = new() { DefaultRequestHeaders = { { "DEVICE-ID", "benchmark" } } };
    GameServer server = null!;
    LoginMessage login = new();
    int count;

    [Params(0, 300)]
    public int Units { get; set; }

    [GlobalSetup]
    public void Start()
    {
        // The test operation is added to the normal ones, because Grow needs the server's own
        // Account object, which a client cannot reach.
        server = GameServer.Start(Operations.All.Add("test/grow", Grow), folder, Content.FindShippedFolder()).Result;
        var account = Ask("account/login", login)["Account"]!.ToObject<Kelto.Networking.Account>()!;
        // With these credentials LogIn asks for the account that Grow has filled.
        login = new LoginMessage { AccountID = account.ID, Password = account.Password, TransferCode = account.TransferCode };
        Ask("test/grow", null);
    }

    [GlobalCleanup]
    public void Stop()
    {
        server.DisposeAsync().AsTask().Wait();
        http.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The counter makes each text differ from the one before, so each request really changes the
    /// account.
    /// </summary>
    [Benchmark]
    public void ChangeIntroduction() => Ask("player/updateselfintroduction", new UpdateSelfIntroductionReq { Content = $"{count++}" });

    [Benchmark]
    public void LogIn() => Ask("account/login", login);

    object? Grow(Server.Account account)
    {
        // With Units = 300 this adds units 1000 to 1299 and accessories 2000 to 2499. With 0 both
        // loops add nothing.
        for (var id = 1_000; id < 1_000 + Units; id++)
            account.Units[id] = new Sabrel { ID = id, PresetID = id % 12 + 1, Level = 1, AccessoryArray = new long[3] };
        for (var id = 2_000; id < 2_000 + Units * 5 / 3; id++) account.Accessories[id] = new Accessory { ID = id, PresetID = id % 20 + 1 };
        return null;
    }

    JToken Ask(string path, object? request)
    {
        var content = new StringContent(JsonConvert.SerializeObject(request), Encoding.UTF8, "application/json");
        var reply = JObject.Parse(http.PostAsync(new Uri(server.Address, path), content).Result.Content.ReadAsStringAsync().Result);
        return (int)reply["error"]! == 0 ? reply["data"]! : throw new InvalidOperationException($"{path}: {reply}");
    }
}
