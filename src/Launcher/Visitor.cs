using System.Numerics;
using Kelto;

namespace Launcher;

/// <summary>Uses the game like a player, with real pointer events. Time moves only by its steps, and only what it saves is drawn.</summary>
sealed class Visitor
{
    const float FrameTime = 1 / 30f;

    /// <summary>Longest time without loading, in steps (ten minutes of game time). A walk that takes longer waits for something that never comes.</summary>
    const int MostCalmSteps = 10 * 60 * 30;

    /// <summary>Steps since something was last loading.</summary>
    int calm;

    /// <summary>Steps until a walk has ended or the program has to end. Throws the exception of a failed walk, and one of its own if the walk does not end.</summary>
    public void Run(Func<Visitor, Task> walk)
    {
        var task = walk(this);
        while (!task.IsCompleted && !Loop.IsQuitting)
        {
            Step();
            if (calm > MostCalmSteps) throw new TimeoutException("The screen was not reached within ten minutes of game time.");
        }
        if (!Loop.IsQuitting) task.GetAwaiter().GetResult();
    }

    public async Task Open(string scene)
    {
        if (!await Client.Open(scene)) throw new InvalidOperationException($"The scene {scene} does not open.");
        await Settle();
    }

    /// <summary>Taps one thing after the other.</summary>
    public async Task Tap(params IEnumerable<string> paths)
    {
        foreach (var path in paths)
        {
            // All has settled: what is not there by now is not on its way either.
            await InputFeed.Tap(path, patience: 5);
            await Settle();
        }
    }

    /// <summary>Taps a pixel, counted from the bottom left.</summary>
    public async Task Tap(Vector2 pixel)
    {
        InputFeed.MovePointer(pixel);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await Settle();
    }

    /// <summary>Long enough for what has to be loaded and for what moves into place.</summary>
    public async Task Settle()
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
    }

    void Step()
    {
        const int enough = 60;
        Window.ProcessEvents();
        Loop.Step(FrameTime);
        // What goes on beside the main thread needs real time; on a busy machine, whoever waits for what was loaded hears of it a little later.
        calm = Assets.IsLoading ? 0 : calm + 1;
        if (calm < enough || LoadUI.IsWanted) MainThread.WaitForFrame(TimeSpan.FromMilliseconds(1));
    }
}
