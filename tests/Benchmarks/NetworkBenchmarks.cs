using BenchmarkDotNet.Attributes;
using Kelto;
using Kelto.Networking;
using Newtonsoft.Json.Linq;
using Server;

/// <summary>Requests to a server on the same machine, until what they have changed is there.</summary>
public class NetworkBenchmarks
{
    readonly string folder = Directory.CreateTempSubdirectory("benchmark").FullName;
    readonly LoginResponseMessage everything = new()
    {
        Account = new() { ID = 1 },
        SabrelList = [.. Enumerable.Range(1, 300).Select(id => new Sabrel { ID = id, PresetID = id % 12 + 1, AccessoryArray = [id, 0, 0] })],
        AccessoryList = [.. Enumerable.Range(1, 500).Select(id => new Accessory { ID = id, PresetID = id % 20 + 1 })],
        StageList = [.. Enumerable.Range(1, 200).Select(id => new Stage { PresetID = id, Achievements = new bool[3], ExplorePoints = { [id] = new Explore(), [id + 1] = new Explore() } })],
        TeamList = [.. Enumerable.Range(0, 6).Select(index => new Team { TeamIndex = (byte)index })],
    };

    UserNetwork user = null!;
    GameServer server = null!;

    [GlobalSetup]
    public void Connect()
    {
        Loop.Reset();
        DataFolder.Path = folder;
        server = GameServer.Start(new Operations()
            .Add<BuyItemMsg>("shop/buyitem", (_, _) => new ShopRes
            {
                SnapshotList =
                [
                    new Snapshot { SnapshotType = SnapshotType.Coin, JObject = new JObject { ["data"] = 5 } },
                    new Snapshot { SnapshotType = SnapshotType.ModifySabrel, JObject = JObject.FromObject(everything.SabrelList[0]) },
                ],
            })
            .Add<LoginMessage>("account/login", (_, _) => everything), Path.Combine(folder, "account"), folder).GetAwaiter().GetResult();
        NetworkConfig.Connect(server.Address, server.ContentAddress);
        var hub = new SceneObject("UserNetwork");
        user = hub.Add<UserNetwork>();
        hub.Add<NetworkConfig>();
        user.Initialize();
        LogIn();
    }

    [GlobalCleanup]
    public void Stop()
    {
        server.DisposeAsync().AsTask().GetAwaiter().GetResult();
        Directory.Delete(folder, recursive: true);
    }

    [Benchmark]
    public void Buy() => Run(user.ShopNetwork.BuyItem(1, 1));

    [Benchmark]
    public void LogIn() => Run(user.Login());

    static void Run(Task request)
    {
        while (!request.IsCompleted) Loop.Step(0);
        if (request is Task<bool> { Result: false } or Task<ShopRes?> { Result: null }) throw new InvalidOperationException("The request has failed.");
    }
}
