using System.Diagnostics;
using System.Runtime.CompilerServices;
using Server;

namespace Kelto.Tests;

/// <summary>
/// The real client without a window, with the built-in server, for one test. The test does what a player does:
/// <c>GameClient.Play(async game => { await game.Start(); await game.Tap("m_loginBtn"); await game.Until(() => …); });</c>
/// </summary>
public sealed class GameClient : IAsyncDisposable
{
    /// <summary>Time after which a test fails that is still running, in seconds. A test that waits forever would block all others.</summary>
    const double Timeout = 1800;

    readonly World world;
    readonly string player = Directory.CreateTempSubdirectory("player").FullName;
    readonly string shipped, served;
    readonly bool hasTutorial;
    readonly TimeProvider clock;
    GameServer? server;

    GameClient(World world, bool hasTutorial, ServerClock? clock, bool freesMemory)
    {
        SceneTools.FreesMemory = freesMemory;
        (this.world, this.hasTutorial, this.clock) = (world, hasTutorial, clock ?? (TimeProvider)new MiddayClock());
        (shipped, served) = (LinkContent("shipped"), LinkContent("served"));
        Dice.Seed(1);
        GameLayers.Define();
        Content.Open(shipped);
        ContentCache.Pause = TimeSpan.FromMilliseconds(1);
    }

    /// <summary>Starts a client and a server, runs the test, and shuts both down.</summary>
    /// <param name="hasTutorial">Whether new players begin with the tutorial.</param>
    /// <param name="clock">The server's clock; without one it is always noon. The client learns a new time with the next <c>RefreshServerTime</c>.</param>
    /// <param name="freesMemory">Whether garbage is collected at each change of the scene, as in the real game. Only tests that measure memory need it.</param>
    public static void Play(Func<GameClient, Task> test, bool hasTutorial = false, ServerClock? clock = null, bool freesMemory = false)
    {
        using var world = new World();
        world.Run(async () =>
        {
            await using var game = new GameClient(world, hasTutorial, clock, freesMemory);
            await game.StartServer();
            try
            {
                await test(game);
            }
            catch
            {
                // Logged errors may explain the failure. Take them, or World.Dispose would report them in place of this exception.
                foreach (var error in game.TakeErrors()) Console.WriteLine(error);
                throw;
            }
        }, timeout: Timeout);
    }

    public async Task StartServer()
    {
        server = await Task.Run(() => GameServer.Start(Operations.All, Path.Combine(player, "Server"), served, clock, hasTutorial));
        Content.Connect(server.ContentAddress, Path.Combine(player, "Content"));
        NetworkConfig.Connect(server.Address, server.ContentAddress, server.RenewLogin);
    }

    public async Task StopServer()
    {
        // Finish earlier requests, and those that their responses start, so that only requests of the test itself fail.
        UserNetwork.GetInstance()?.NetworkManager.Finish();
        await Frames(1);
        UserNetwork.GetInstance()?.NetworkManager.Finish();
        await server!.DisposeAsync();
    }

    /// <summary>Starts the game and waits for its title.</summary>
    public async Task Start()
    {
        await Open("LoginScene");
        await Until(() => GameManager.GetInstance()!.m_hasInit);
    }

    /// <summary>Opens a scene by itself.</summary>
    public Task Open(string scene) => Scenes.Open(scene);

    /// <summary>Taps an object, found by name or path, as soon as it is there and nothing covers it.</summary>
    public Task Tap(string path) => InputFeed.Tap(path);

    public async Task Press(Key key)
    {
        InputFeed.Set(key, isDown: true);
        InputFeed.Set(key, isDown: false);
        await Frames(3);
    }

    public async Task Type(string text)
    {
        InputFeed.Type(text);
        await Frames(2);
    }

    /// <summary>Waits until a condition holds. After 60 seconds the test fails, with the text of the open dialog in its message.</summary>
    /// <param name="meanwhile">Repeated until the condition holds. If omitted, the method waits for the next frame instead.</param>
    public async Task Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string wanted = "", Func<Task>? meanwhile = null)
    {
        var patience = Stopwatch.StartNew();
        while (!condition())
        {
            if (patience.Elapsed.TotalSeconds > 60)
                throw new TimeoutException($"Waited 60 seconds for: {wanted}. {Text("dialogUI/Box/contentText") ?? Text("dialogUI_mini/Box/contentText")}");
            await (meanwhile?.Invoke() ?? MainThread.NextFrame());
        }
    }

    public async Task Frames(int count)
    {
        for (var i = 0; i < count; i++) await MainThread.NextFrame();
    }

    /// <summary>Returns the text of an object, found by name or path. Null while the object is not shown.</summary>
    public string? Text(string path) => Scenes.FindObject(path)?.GetBelow<Text>()?.Value;

    /// <summary>Runs an action while the server holds back its response to a request, so that taps can come before the response.</summary>
    /// <param name="request">Path of the request. The action must start it.</param>
    public async Task BeforeResponse(string request, Func<Task> action)
    {
        var (server, content) = (new Uri(User.NetworkConfig.ServerURL), new Uri(NetworkConfig.Develop_CDN_Url));
        var isOver = new TaskCompletionSource();
        using var line = TestServer.Forward(server, async (path, answer) =>
        {
            if (path == request) await isOver.Task;
            return answer;
        });
        NetworkConfig.Connect(line.Address, content);
        await action();
        NetworkConfig.Connect(server, content);
        isOver.SetResult();
        // The client must receive the response before the connection closes.
        User.NetworkManager.Finish();
    }

    /// <summary>Lets the game continue during requests and loads, as it does for players. Otherwise, its time stands still until they have ended.</summary>
    public void ContinueDuringLoads() => world.Patience = TimeSpan.Zero;

    /// <summary>Removes a content file from the client and from the server. The key "latest" removes only the server's list of current files.</summary>
    public void Lose(string key)
    {
        if (key != ContentFile.LatestName) Remove(shipped, FileOf(key));
        Remove(served, FileOf(key));
    }

    /// <summary>Restores a file on the server that <c>Lose</c> has removed.</summary>
    public void Find(string key) => Link(served, FileOf(key));

    /// <summary>Returns the errors logged so far. They no longer fail the test.</summary>
    public List<string> TakeErrors() => world.TakeErrors();

    public async ValueTask DisposeAsync()
    {
        await server!.DisposeAsync();
        Loop.ShutDown();
        world.IgnoreErrors();
        ContentCache.Pause = TimeSpan.FromSeconds(1);
        Directory.Delete(player, recursive: true);
    }

    static string FileOf(string key) => key == ContentFile.LatestName ? key : Content.Catalog.Entries.First(entry => entry.Key == key).File.Name;

    string LinkContent(string name) => Directory.CreateSymbolicLink(Path.Combine(player, name), Content.FindShippedFolder()).FullName;

    /// <summary>Removes a file from a content folder. At first the folder is one link to all content, so it is replaced by a folder with a link for each file.</summary>
    static void Remove(string folder, string file)
    {
        if (new DirectoryInfo(folder).LinkTarget is { } all)
        {
            File.Delete(folder);
            Directory.CreateDirectory(folder);
            foreach (var other in Directory.EnumerateFiles(all)) Link(folder, Path.GetFileName(other));
        }
        File.Delete(Path.Combine(folder, file));
    }

    static void Link(string folder, string file)
        => File.CreateSymbolicLink(Path.Combine(folder, file), Path.Combine(Content.FindShippedFolder(), file));
}
