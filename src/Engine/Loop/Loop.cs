namespace Engine;

/// <summary>The order in which everything happens in a frame.</summary>
public static class Loop
{
    static float fixedTime;

    public static int TargetFrameRate { get; set; } = 30;

    public static bool IsQuitting { get; private set; }

    /// <summary>A fresh run begins. Static state outside of the engine starts over here: <c>static Pool() => Loop.Restarted += pools.Clear;</c></summary>
    public static event Action? Restarted;

    /// <summary>Moves the whole program on by one frame. Drawing follows and only reads.</summary>
    public static void Step(float seconds)
    {
        Clock.Advance(seconds);
        Input.Advance();
        Audio.Step();
        MainThread.Run();
        Lifecycle.StartNew();
        for (fixedTime += Clock.Delta; fixedTime >= Clock.FixedStep; fixedTime -= Clock.FixedStep)
        {
            Lifecycle.FixedUpdate();
            Physics.Step();
        }
        PointerDispatcher.Step();
        Lifecycle.Update();
        Routines.Step();
        Tweens.Step();
        Lifecycle.Animate();
        Lifecycle.LateUpdate();
        Lifecycle.DestroyMarked();
        Canvas.FitAll();
        Layouts.Update();
    }

    /// <summary>Ends the run after this frame.</summary>
    public static void Quit() => IsQuitting = true;

    /// <summary>Tells everyone that the run ends, then destroys everything.</summary>
    public static void ShutDown()
    {
        IsQuitting = true;
        Lifecycle.Quitting();
        Scenes.Reset();
        Audio.Close();
        Settings.Flush();
    }

    /// <summary>Back to the state of a process that has just started, with the calling thread as the main one.</summary>
    public static void Reset()
    {
        Scenes.Reset();
        Lifecycle.Reset();
        Physics.Reset();
        Routines.Reset();
        Tweens.Reset();
        Clock.Reset();
        MainThread.Reset();
        Screen.Reset();
        Material.Reset();
        Quality.Reset();
        Input.Reset();
        PointerDispatcher.Reset();
        Focus.Reset();
        Browser.Reset();
        Audio.Reset();
        Assets.Reset();
        Content.Reset();
        DataFolder.Reset();
        Settings.Reset();
        fixedTime = 0;
        TargetFrameRate = 30;
        IsQuitting = false;
        Restarted?.Invoke();
    }
}
