namespace Engine;

/// <summary>Runs one frame: all updates in their fixed order.</summary>
public static class Loop
{
    static float fixedTime;

    public static int TargetFrameRate { get; set; } = 30;

    public static bool IsQuitting { get; private set; }

    /// <summary>
    /// Raised when the engine is reset, for example between two tests. Reset static state of the game here: <c>static Pool() => Loop.Restarted +=
    /// pools.Clear;</c>
    /// </summary>
    public static event Action? Restarted;

    /// <summary>Advances everything by one frame. Rendering follows and changes nothing.</summary>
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

    /// <summary>Ends the program after this frame. Unsaved changes are not saved.</summary>
    public static void Quit() => IsQuitting = true;

    /// <summary>Calls <c>OnQuitting</c> of all components, then destroys all objects.</summary>
    public static void ShutDown()
    {
        IsQuitting = true;
        Lifecycle.Quitting();
        Scenes.Reset();
        Audio.Close();
        Settings.Flush();
    }

    /// <summary>Resets the engine to its initial state. The calling thread becomes the main thread.</summary>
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
        WindowInput.Reset();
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
