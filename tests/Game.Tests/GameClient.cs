using System.Diagnostics;
using System.Runtime.CompilerServices;
using Server;

namespace Kelto.Tests;

/// <summary>
/// The real client without a window, together with the built-in server, for one test. It is used like a player does:
/// <c>GameClient.Play(async game => { await game.Start(); await game.Tap("m_loginBtn"); await game.Until(() => …); });</c>
/// </summary>
public sealed class GameClient : IAsyncDisposable
{
    /// <summary>What waits for ever must not keep the other tests waiting.</summary>
    const double MostSeconds = 1800;

    readonly World world;
    readonly string player = Directory.CreateTempSubdirectory("player").FullName;
    readonly string shipped, served;
    readonly bool teaches;
    readonly TimeProvider clock;
    GameServer? server;

    GameClient(World world, bool teaches, ServerClock? clock)
    {
        (this.world, this.teaches, this.clock) = (world, teaches, clock ?? (TimeProvider)new MiddayClock());
        (shipped, served) = (LinkContent("shipped"), LinkContent("served"));
        Dice.Seed(1);
        GameLayers.Define();
        Content.Open(shipped);
        ContentCache.Pause = TimeSpan.FromMilliseconds(1);
    }

    /// <param name="teaches">Whether new players begin with the first lessons.</param>
    /// <param name="clock">That of the server. The client hears of it by the next <c>RefreshServerTime</c>.</param>
    public static void Play(Func<GameClient, Task> test, bool teaches = false, ServerClock? clock = null)
    {
        using var world = new World();
        world.Run(async () =>
        {
            await using var game = new GameClient(world, teaches, clock);
            await game.StartServer();
            try
            {
                await test(game);
            }
            catch
            {
                // They may tell why, and must not hide it.
                foreach (var error in game.TakeErrors()) Console.WriteLine(error);
                throw;
            }
        }, patience: MostSeconds);
    }

    public async Task StartServer()
    {
        server = await Task.Run(() => GameServer.Start(Operations.All, Path.Combine(player, "Server"), served, clock, teaches));
        Content.Connect(server.ContentAddress, Path.Combine(player, "Content"));
        NetworkConfig.Connect(server.Address, server.ContentAddress);
    }

    public async Task StopServer()
    {
        // What has been asked for before must not be what fails, nor what its answer leads to.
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

    /// <summary>Goes on until a condition holds. What never comes fails the test, which tells what a dialog says meanwhile.</summary>
    /// <param name="meanwhile">What is done again and again until then, instead of waiting for the next frame.</param>
    public async Task Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string wanted = "", Func<Task>? meanwhile = null)
    {
        var patience = Stopwatch.StartNew();
        while (!condition())
        {
            if (patience.Elapsed.TotalSeconds > 60)
                throw new TimeoutException($"It never came to {wanted}. {Text("dialogUI/Box/contentText") ?? Text("dialogUI_mini/Box/contentText")}");
            await (meanwhile?.Invoke() ?? MainThread.NextFrame());
        }
    }

    public async Task Frames(int count)
    {
        for (var i = 0; i < count; i++) await MainThread.NextFrame();
    }

    /// <summary>What an object says, found by name or path; null while it cannot be seen.</summary>
    public string? Text(string path) => Scenes.FindObject(path)?.GetBelow<Text>()?.Value;

    /// <summary>Takes a file from the client and from the server; "latest" is the server's word on what is new.</summary>
    public void Lose(string key)
    {
        if (key != ContentFile.LatestName) Remove(shipped, FileOf(key));
        Remove(served, FileOf(key));
    }

    /// <summary>Gives it back to the server.</summary>
    public void Find(string key) => Link(served, FileOf(key));

    /// <summary>The errors so far, taken as expected.</summary>
    public List<string> TakeErrors() => world.TakeErrors();

    public async ValueTask DisposeAsync()
    {
        await server!.DisposeAsync();
        Loop.ShutDown();
        ContentCache.Pause = TimeSpan.FromSeconds(1);
        Directory.Delete(player, recursive: true);
    }

    static string FileOf(string key) => key == ContentFile.LatestName ? key : Content.Catalog.Entries.First(entry => entry.Key == key).File.Name;

    string LinkContent(string name) => Directory.CreateSymbolicLink(Path.Combine(player, name), Content.FindShippedFolder()).FullName;

    /// <summary>Until something is missing, the folder is the link to all content.</summary>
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
