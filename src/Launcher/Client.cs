using System.Diagnostics;
using System.Runtime.InteropServices;
using Kelto;
using Kelto.Editors;
using Server;

namespace Launcher;

/// <summary>The running game in its window.</summary>
static class Client
{
    static bool isNewPlayer;
    static string playerFolder = "", contentFolder = "";
    static Task<GameServer>? server;
    static Task connection = Task.CompletedTask;
    static IDisposable? claim;
    static LogFile? log;
    static PosixSignalRegistration[] signals = []; // The registrations end when they are garbage-collected.

    /// <param name="player">The folder that keeps a player other than the machine's own.</param>
    /// <param name="asNewPlayer">Leaves alone what the machine's own player has reached.</param>
    /// <param name="teaches">Whether a new player begins with the first lessons.</param>
    public static void Start((int Width, int Height) size, string? player, bool asNewPlayer, bool teaches)
    {
        isNewPlayer = asNewPlayer && player is null;
        playerFolder = player ?? (isNewPlayer ? Directory.CreateTempSubdirectory("MistyRoad").FullName : DataFolder.Path);
        claim = Claim(playerFolder) ?? throw new IOException($"遊戲已經在執行中：另一個視窗正在使用這位玩家的資料。\nThe game is already running in another window.\n\n{playerFolder}");
        log = new LogFile(playerFolder, $"MistyRoad {UserNetwork.ClientVersion}, {RuntimeInformation.OSDescription}");
        signals = [.. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP }.Select(static signal => PosixSignalRegistration.Create(signal, Quit))];
        contentFolder = Content.FindShippedFolder();
        // It ends with the process: what it has confirmed is on the disk.
        server = Task.Run(() => GameServer.Start(Operations.All, Path.Combine(playerFolder, "Server"), contentFolder, teaches: teaches));
        BeginRun();
        Window.Open("霧途", size.Width, size.Height);
        Window.Closing = UnsavedChanges.Quit;
    }

    /// <summary>Begins as if the program had just been started, in the same window and as the same player.</summary>
    public static void BeginRun()
    {
        Loop.Reset();
        DataFolder.Path = playerFolder;
        GameLayers.Define();
        EditorTypes.Load();
        Content.Open(contentFolder);
        ContentSources.Find(contentFolder);
        if (ContentSources.Folder is not null) Content.Baker = ContentSources.TakeUp;
        BakeRest().Forget();
        connection = Connect();
    }

    /// <summary>Runs from a scene on until the player leaves or a visit has ended. Without its first scene it has failed.</summary>
    public static int Play(string scene, Func<Task>? visit)
    {
        Browser.Connect();
        Audio.Open();
        var opening = Open(scene);
        if (visit is null)
        {
            ContentSources.Watch(static problem => Console.Error.WriteLine(problem));
            Content.Changed += () => ShowAnew(scene).Forget();
        }
        var visiting = visit?.Invoke();
        var clock = Stopwatch.StartNew();
        var last = clock.Elapsed;
        while (!Loop.IsQuitting)
        {
            Window.ProcessEvents();
            var now = clock.Elapsed;
            Loop.Step((float)(now - last).TotalSeconds);
            last = now;
            RenderPipeline.Draw();
            Window.Show();
            if (opening.IsCompleted && !opening.GetAwaiter().GetResult()) return 1;
            if (visiting is { IsCompleted: true })
            {
                visiting.GetAwaiter().GetResult();
                return 0;
            }
            // Behind a closed curtain, and until the first scene is there, what loads gets at least as much time as the picture.
            var took = clock.Elapsed - now;
            var rest = TimeSpan.FromSeconds(1.0 / Loop.TargetFrameRate) - took;
            MainThread.WaitForFrame((Curtain.IsAnyClosed || !opening.IsCompleted) && took > rest ? took : rest);
        }
        return 0;
    }

    public static async Task<bool> Open(string scene)
    {
        // The title asks the server at once. Until that is there, one sees its sky.
        if (scene == Options.Title && !connection.IsCompleted) await Scenes.Open("Moonrise");
        await connection;
        return await Scenes.Open(scene);
    }

    /// <summary>At the first start, only the files that the title needs are baked. The others follow while the game runs.</summary>
    static async Task BakeRest()
    {
        if (Content.Catalog.IsComplete) return;
        Console.Error.WriteLine("The game bakes the remaining content while it runs. This takes a few minutes.");
        try
        {
            await Content.WhenBaked([]);
            Console.Error.WriteLine("All content is baked.");
        }
        catch (ContentException exception)
        {
            Console.Error.WriteLine(exception.Message);
        }
    }

    /// <summary>Opens what the player looks at once more, with the content as it is now.</summary>
    static async Task ShowAnew(string scene)
    {
        (await server!).ReloadTables();
        if (Scenes.Find<Tool>() is { IsRedrawn: false } tool) tool.TakeUpContent();
        else if (GameManager.GetInstance() is not { } game) await Open(scene);
        else if (!await game.TakeUpContent()) ButtonFunctionTools.OpenLoginScene();
    }

    public static void Stop()
    {
        Loop.ShutDown();
        Window.Close();
        log?.Dispose();
        claim?.Dispose();
        if (isNewPlayer) Directory.Delete(playerFolder, recursive: true);
    }

    static IDisposable? Claim(string folder)
    {
        try
        {
            return DataFolder.Claim(folder);
        }
        catch (Exception exception) when (SBErrorCodeExtensions.FromStorage(exception) is { } error)
        {
            throw new IOException($"{((int)error).GetDescription()}\n{folder}", exception);
        }
    }

    static void Quit(PosixSignalContext signal)
    {
        signal.Cancel = true;
        MainThread.Post(UnsavedChanges.QuitWithoutQuestion);
        // The main thread may be stuck in a frame.
        Task.Delay(TimeSpan.FromSeconds(5)).ContinueWith(static _ => Environment.Exit(1));
    }

    static async Task Connect()
    {
        var running = await server!;
        NetworkConfig.Connect(running.Address, running.ContentAddress);
        Content.Connect(new Uri(NetworkConfig.Develop_CDN_Url + "/"), Path.Combine(playerFolder, "Content"));
    }
}
