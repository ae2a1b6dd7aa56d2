/*
 * Measures a login and a shop purchase of the network client against an HttpListener in the same
 * process. Connect starts the listener, points NetworkConfig at its address and creates the
 * UserNetwork, then logs in once so that purchases start with a player's data in place. Serve
 * answers from two byte arrays that it prepares before its loop, so the measured time contains no
 * serialization of replies. Both benchmarks hand their task to Run, which steps the Loop until the
 * task has completed.
 */
using System.Net;
using System.Text;
using BenchmarkDotNet.Attributes;
using Kelto;
using Kelto.Networking;
using Newtonsoft.Json.Linq;

/// <summary>Requests to a local server with prepared responses, including the changes to the player's data.</summary>
public class NetworkBenchmarks
{
    const string Address = "http://127.0.0.1:47114/";

    readonly string folder = Directory.CreateTempSubdirectory("benchmark").FullName;
    readonly HttpListener server = new() { Prefixes = { Address } };
    UserNetwork user = null!;

    [GlobalSetup]
    public void Connect()
    {
        Loop.Reset();
        DataFolder.Path = folder;
        server.Start();
        // Not awaited, because Serve loops until Stop closes the listener. It must be started
        // before LogIn, which waits for a reply.
        Task.Run(Serve);
        NetworkConfig.Connect(new Uri(Address), new Uri(Address));
        var hub = new SceneObject("UserNetwork");
        user = hub.Add<UserNetwork>();
        hub.Add<NetworkConfig>();
        user.Initialize();
        LogIn();
    }

    [GlobalCleanup]
    public void Stop()
    {
        server.Close();
        Directory.Delete(folder, recursive: true);
    }

    [Benchmark]
    public void Buy() => Run(user.ShopNetwork.BuyItem(1, 1));

    [Benchmark]
    public void LogIn() => Run(user.Login());

    /// <summary>
    /// Reading Result in the patterns rethrows the exception of a failed task of these two types,
    /// so such a request cannot pass for a fast one.
    /// </summary>
    static void Run(Task request)
    {
        while (!request.IsCompleted) Loop.Step(0);
        if (request is Task<bool> { Result: false } or Task<ShopRes?> { Result: null })
            throw new InvalidOperationException("The request has failed.");
    }

    async Task Serve()
    {
        var unit = new Sabrel { ID = 1, PresetID = 1 };
        var login = Write(new LoginResponseMessage
        {
            Account = new() { ID = 1, Password = "secret" },
            Player = new() { ID = 1 },
            ServerDataTime = DateTime.Now,
            SabrelList = [.. Enumerable.Range(1, 300).Select(id => new Sabrel { ID = id, PresetID = id % 12 + 1, AccessoryArray = [id, 0, 0] })],
            AccessoryList = [.. Enumerable.Range(1, 500).Select(id => new Accessory { ID = id, PresetID = id % 20 + 1 })],
            StageList = [.. Enumerable.Range(1, 200).Select(id => new Stage { PresetID = id, Achievements = new bool[3], ExplorePoints = { [id] = new Explore(), [id + 1] = new Explore() } })],
        });
        // Answers each path except the login. The second snapshot changes unit 1, which is also in
        // the login's list of 300.
        var purchase = Write(new ShopRes
        {
            SnapshotList =
            [
                new Snapshot { SnapshotType = SnapshotType.Coin, JObject = new JObject { ["data"] = 5 } },
                new Snapshot { SnapshotType = SnapshotType.ModifySabrel, JObject = JObject.FromObject(unit) },
            ],
        });
        while (true)
        {
            var context = await server.GetContextAsync();
            context.Response.Close(context.Request.RawUrl == "/account/login" ? login : purchase, willBlock: true);
        }
    }

    static byte[] Write<T>(T data) where T : class => Encoding.UTF8.GetBytes(WireFormat.Write(new ResponseData<T> { data = data }));
}
