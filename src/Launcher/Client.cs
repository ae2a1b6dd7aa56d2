using System.Diagnostics;
using System.Runtime.InteropServices;
using Kelto;
using Kelto.Editors;
using Server;

namespace Launcher;

/// <summary>Runs the game in its window, and the local server that the game uses.</summary>
static class Client
{
    static bool isNewPlayer;
    static string playerFolder = "", contentFolder = "";
    static Task<GameServer>? server;
    static Task connection = Task.CompletedTask;
    static IDisposable? claim;
    static LogFile? log;
    static PosixSignalRegistration[] signals = []; // Handlers for signals such as Ctrl+C. They are stored here because a handler ends when it is garbage-collected.

    /// <summary>Starts the local server and opens the window.</summary>
    /// <param name="size">Size of the window, in pixels.</param>
    /// <param name="player">Folder with the data of the player; null for the default player of this computer.</param>
    /// <param name="asNewPlayer">Uses a temporary folder for a new player, so that the data of the default player does not change.</param>
    /// <param name="hasTutorial">Whether a new player begins with the tutorial.</param>
    public static void Start((int Width, int Height) size, string? player, bool asNewPlayer, bool hasTutorial)
    {
        isNewPlayer = asNewPlayer && player is null;
        playerFolder = player ?? (isNewPlayer ? Directory.CreateTempSubdirectory("MistyRoad").FullName : DataFolder.Path);
        claim = Claim(playerFolder) ?? throw new IOException($"遊戲已經在執行中：另一個視窗正在使用這位玩家的資料。\nThe game is already running in another window.\n\n{playerFolder}");
        log = new LogFile(playerFolder, $"MistyRoad {UserNetwork.ClientVersion}, {RuntimeInformation.OSDescription}");
        signals = [.. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP }.Select(static signal => PosixSignalRegistration.Create(signal, Quit))];
        contentFolder = Content.FindShippedFolder();
        // Nothing stops the server. It ends with the process, and everything that it has confirmed is already on the disk.
        server = Task.Run(() => GameServer.Start(Operations.All, Path.Combine(playerFolder, "Server"), contentFolder, hasTutorial: hasTutorial));
        BeginRun();
        Window.Open("霧途", size.Width, size.Height);
        Window.Closing = UnsavedChanges.Quit;
    }

    /// <summary>Resets the game as if the program had just been started, in the same window and with the same player.</summary>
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

    /// <summary>Runs the game until the player quits or the script has ended.</summary>
    /// <param name="scene">Name of the first scene.</param>
    /// <param name="script">Operates the game automatically; null if a person plays.</param>
    /// <exception cref="IOException">The first scene could not be opened, or an error has ended the game. Changes of the player are saved before.</exception>
    public static void Play(string scene, Func<Task>? script)
    {
        Browser.Connect();
        Audio.Open();
        var opening = Open(scene);
        if (script is null)
        {
            ContentSources.Watch(static problem => Console.Error.WriteLine(problem));
            Content.Changed += () => ShowAnew(scene).Forget();
        }
        var scriptTask = script?.Invoke();
        var clock = Stopwatch.StartNew();
        var last = clock.Elapsed;
        Exception? error = null;
        while (!Loop.IsQuitting)
        {
            var now = clock.Elapsed;
            try
            {
                Window.ProcessEvents();
                Loop.Step((float)(now - last).TotalSeconds);
                Window.Draw();
            }
            catch (Exception exception)
            {
                // The following frames only save the changes of the player, and may fail, too.
                if (error is null) SaveAndQuit(exception);
                error ??= exception;
            }
            last = now;
            if (opening.IsCompleted && !opening.GetAwaiter().GetResult())
                throw new IOException($"遊戲畫面無法開啟。原因寫在記錄檔裡。\nThe scene {scene} cannot be opened. The log tells the reason.\n\n{log!.FilePath}");
            if (scriptTask is { IsCompleted: true })
            {
                scriptTask.GetAwaiter().GetResult();
                return;
            }
            // The time between two frames is used for loading. While the first scene or a loading screen is open, loading gets at least as much time as the
            // frame itself, even if the frame rate drops.
            var duration = clock.Elapsed - now;
            var rest = TimeSpan.FromSeconds(1.0 / Loop.TargetFrameRate) - duration;
            MainThread.WaitForFrame((Curtain.IsAnyClosed || !opening.IsCompleted) && duration > rest ? duration : rest);
        }
        if (error is not null)
            throw new IOException($"遊戲發生錯誤，只好結束。原因寫在記錄檔裡。\nThe game had to end because of an error. The log tells the reason.\n\n{log!.FilePath}", error);
    }

    static void SaveAndQuit(Exception error)
    {
        Log.Error(error);
        UnsavedChanges.QuitWithoutQuestion();
        // Quit in any case, because the error may also prevent the saving.
        Task.Delay(TimeSpan.FromSeconds(5)).ContinueWith(static _ => Loop.Quit());
    }

    public static async Task<bool> Open(string scene)
    {
        // The title sends a request to the server at once, so it cannot open before the connection exists. Show only its sky until then.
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

    /// <summary>Reloads the current scene after the content has changed.</summary>
    static async Task ShowAnew(string scene)
    {
        (await server!).ReloadTables();
        if (Scenes.Find<Tool>() is { IsRedrawn: false } tool) tool.TakeUpContent();
        else if (GameManager.GetInstance() is not { } game) await Open(scene);
        else if (!await game.ReloadContent()) ButtonFunctionTools.OpenLoginScene();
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
        // Exit after 5 seconds in any case, because the main thread may be blocked.
        Task.Delay(TimeSpan.FromSeconds(5)).ContinueWith(static _ => Environment.Exit(1));
    }

    static async Task Connect()
    {
        var running = await server!;
        NetworkConfig.Connect(running.Address, running.ContentAddress, running.RenewLogin);
        Content.Connect(new Uri(NetworkConfig.Develop_CDN_Url + "/"), Path.Combine(playerFolder, "Content"));
    }
}
