using System.Diagnostics;
using Kelto;

namespace Launcher;

/// <summary>The running game in its window.</summary>
static class Client
{
    public static void Start((int Width, int Height) size)
    {
        Loop.Reset();
        Window.Open("霧途", size.Width, size.Height);
        Content.Open(Content.FindShippedFolder());
        GameLayers.Define();
    }

    /// <summary>Runs from a scene on until the player leaves.</summary>
    public static int Play(string scene)
    {
        Open(scene).Forget();
        var clock = Stopwatch.StartNew();
        var last = clock.Elapsed;
        while (!Loop.IsQuitting)
        {
            Window.Listen();
            var now = clock.Elapsed;
            Loop.Step((float)(now - last).TotalSeconds);
            last = now;
            Painter.Draw();
            Window.Show();
            WaitUntil(clock, now + TimeSpan.FromSeconds(1.0 / Loop.TargetFrameRate));
        }
        return 0;
    }

    public static async Task Open(string scene)
    {
        var load = Scenes.Load(scene);
        await load.Done;
        if (load.Status == SceneStatus.Loaded) load.Activate();
    }

    public static void Stop()
    {
        Loop.ShutDown();
        Window.Close();
    }

    /// <summary>Listens meanwhile, or quick clicks would be lost.</summary>
    static void WaitUntil(Stopwatch clock, TimeSpan end)
    {
        while (clock.Elapsed < end)
        {
            Thread.Sleep(TimeSpan.FromMilliseconds(Math.Min(4, (end - clock.Elapsed).TotalMilliseconds + 0.1)));
            Window.Listen();
        }
    }
}
