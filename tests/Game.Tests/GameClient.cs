using System.Diagnostics;
using Server;

namespace Kelto.Tests;

/// <summary>
/// The real client without a window, together with the built-in server, for one test. It is used like a player does:
/// <c>GameClient.Play(async game => { await game.Tap("m_loginBtn"); await game.Until(() => …); });</c>
/// </summary>
public sealed class GameClient : IAsyncDisposable
{
    readonly string shipped = Directory.CreateTempSubdirectory("shipped").FullName;
    readonly string player = Directory.CreateTempSubdirectory("player").FullName;
    GameServer? server;

    GameClient()
    {
    }

    /// <summary>Starts the game at its first scene and ends it with the test.</summary>
    /// <param name="remote">Labels of content that only the server has.</param>
    public static void Play(Func<GameClient, Task> test, params string[] remote)
    {
        using var world = new World();
        world.Run(async () =>
        {
            await using var game = new GameClient();
            GameLayers.Define();
            game.Ship(remote);
            await game.StartServer();
            await game.Open("LoginScene");
            await test(game);
        }, mostFrames: int.MaxValue);
    }

    public async Task StartServer()
    {
        server = await Task.Run(() => GameServer.Start(Operations.All, Path.Combine(player, "Server"), Content.FindShippedFolder()));
        Content.Connect(server.ContentAddress, Path.Combine(player, "Content"));
        NetworkConfig.Connect(server.Address, server.ContentAddress);
    }

    public async Task StopServer()
    {
        if (server is not null) await server.DisposeAsync();
        server = null;
    }

    /// <summary>Opens a scene by itself, as its developers do.</summary>
    public async Task Open(string scene)
    {
        var load = Scenes.Load(scene);
        await load.Done;
        load.Activate();
    }

    /// <summary>Taps an object, found by name or path, as soon as it is there and nothing covers it.</summary>
    public Task Tap(string path) => InputFeed.Tap(path);

    public async Task Type(string text)
    {
        InputFeed.Type(text);
        await Frames(2);
    }

    public async Task Press(Key key)
    {
        InputFeed.Set(key, isDown: true);
        InputFeed.Set(key, isDown: false);
        await Frames(3);
    }

    /// <summary>Goes on until a condition holds. What never comes fails the test.</summary>
    public async Task Until(Func<bool> condition, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string wanted = "")
    {
        var patience = Stopwatch.StartNew();
        while (!condition())
        {
            if (patience.Elapsed.TotalSeconds > 20) throw new TimeoutException($"It never came to {wanted}.");
            await MainThread.NextFrame();
        }
    }

    public async Task Frames(int count)
    {
        for (var i = 0; i < count; i++) await MainThread.NextFrame();
    }

    /// <summary>What an object shows, found by name or path; null while it cannot be seen.</summary>
    public string? Text(string path) => Scenes.FindObject(path)?.GetBelow<Text>()?.Value;

    public async ValueTask DisposeAsync()
    {
        await StopServer();
        Loop.ShutDown();
        Directory.Delete(shipped, recursive: true);
        Directory.Delete(player, recursive: true);
    }

    /// <summary>Opens the content as if some of it had not come with the program.</summary>
    void Ship(string[] remote)
    {
        var all = Content.FindShippedFolder();
        Content.Open(all);
        var left = Content.Catalog.FilesOf(remote).Select(file => file.Name).ToHashSet();
        foreach (var file in Directory.EnumerateFiles(all))
            if (!left.Contains(Path.GetFileName(file))) File.CreateSymbolicLink(Path.Combine(shipped, Path.GetFileName(file)), file);
        Content.Open(shipped);
    }
}
