namespace Launcher;

/// <summary>Uses the game like a player, with real pointer events. Time moves only by its steps, and only what it saves is drawn.</summary>
sealed class Visitor
{
    const float FrameTime = 1 / 30f;
    const double Patience = 60;

    /// <summary>Steps until a walk has ended, and fails with it.</summary>
    public void Run(Func<Visitor, Task> walk)
    {
        var task = walk(this);
        while (!task.IsCompleted) Step();
        task.GetAwaiter().GetResult();
    }

    public async Task Open(string scene)
    {
        if (!await Client.Open(scene)) throw new InvalidOperationException($"The scene {scene} does not open.");
        await Settle();
    }

    /// <summary>Waits for an object, presses in the middle of it and lifts in the next frame.</summary>
    public async Task Tap(string path)
    {
        await Until(() => Scenes.FindObject(path) is not null);
        InputFeed.MovePointer(Scenes.FindObject(path)!.Rect.MiddleOnScreen());
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await Settle();
    }

    public Task Until(Func<bool> condition) => MainThread.Until(condition, Patience);

    /// <summary>Long enough for what moves into place.</summary>
    public Task Settle() => MainThread.Delay(1);

    public void SavePicture(string path)
    {
        Painter.Draw();
        Painter.Picture.SavePng(path);
    }

    // What loads beside the main thread needs real time.
    static void Step()
    {
        Window.Listen();
        Loop.Step(FrameTime);
        Thread.Sleep(1);
    }
}
