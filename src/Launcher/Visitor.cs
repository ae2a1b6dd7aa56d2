using System.Diagnostics;
using System.Numerics;
using Kelto;

namespace Launcher;

/// <summary>
/// Operates the game from UI scripts, with real pointer events. Game time advances only in the steps of this class, and only saved pictures are rendered.
/// </summary>
sealed class Visitor
{
    const float FrameTime = 1 / 30f;

    /// <summary>Maximum time to wait for an object that a UI script taps, in seconds of real time.</summary>
    const double TapTimeout = 5;

    /// <summary>Maximum number of steps without loading (ten minutes of game time). A UI script that takes longer has failed.</summary>
    const int MaxStepsWithoutLoading = 10 * 60 * 30;

    /// <summary>Real time since the last step in which assets were loading.</summary>
    readonly Stopwatch sinceLoading = Stopwatch.StartNew();

    /// <summary>Number of steps since the last one in which assets were loading.</summary>
    int stepsSinceLoading;

    /// <summary>Full paths of the folders in which the UI script has saved pictures.</summary>
    public HashSet<string> PictureFolders { get; } = [];

    /// <summary>
    /// Runs the game until a UI script has ended or the program must quit. Throws the exception of a failed script, or a <see cref="TimeoutException"/>.
    /// </summary>
    public void Run(Func<Visitor, Task> script)
    {
        var task = script(this);
        while (!task.IsCompleted && !Loop.IsQuitting)
        {
            Step();
            // Without rendering, the maximum number of steps takes only a few seconds. So also wait until a failed tap can report which object is missing.
            if (stepsSinceLoading > MaxStepsWithoutLoading && sinceLoading.Elapsed.TotalSeconds > 2 * TapTimeout) throw new TimeoutException("The screen was not reached within ten minutes of game time.");
        }
        if (!Loop.IsQuitting) task.GetAwaiter().GetResult();
    }

    public async Task Open(string scene)
    {
        if (!await Client.Open(scene)) throw new InvalidOperationException($"The scene \"{scene}\" does not open. ./screens --list shows the names of all screens.");
        await WaitUntilLoaded();
    }

    /// <summary>Taps objects one after the other. After each tap, it waits until the screen has loaded.</summary>
    public async Task Tap(params IEnumerable<string> paths)
    {
        foreach (var path in paths)
        {
            // Do not wait long for the object: everything is loaded by now, so a missing object will not appear later.
            await InputFeed.Tap(path, TapTimeout);
            await WaitUntilLoaded();
        }
    }

    /// <summary>Taps a position on the screen, in pixels from the bottom left corner.</summary>
    public async Task Tap(Vector2 pixel)
    {
        InputFeed.MovePointer(pixel);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await WaitUntilLoaded();
    }

    /// <summary>Waits until all assets are loaded and all short animations have ended.</summary>
    public async Task WaitUntilLoaded()
    {
        await MainThread.Delay(0.2);
        do
        {
            await MainThread.Until(static () => !Assets.IsLoading);
            await MainThread.Delay(1);
        }
        while (Assets.IsLoading);
    }

    public void SavePicture(string path)
    {
        RenderPipeline.Draw();
        RenderPipeline.ScreenTexture.SavePng(path);
        PictureFolders.Add(Path.GetDirectoryName(Path.GetFullPath(path))!);
    }

    void Step()
    {
        const int settleSteps = 60;
        Window.ProcessEvents();
        // An inactive window loads nothing, so the script would wait until the developer returns to it.
        Focus.Set(true);
        Loop.Step(FrameTime);
        // Loading runs in the background and needs real time. So pause briefly in each step while something loads, and also in the next 60 steps: on a busy
        // computer, the code that waits for the load continues a little later.
        stepsSinceLoading = Assets.IsLoading ? 0 : stepsSinceLoading + 1;
        if (stepsSinceLoading == 0) sinceLoading.Restart();
        if (stepsSinceLoading < settleSteps || LoadUI.IsNeeded) MainThread.WaitForFrame(TimeSpan.FromMilliseconds(1));
    }
}
