namespace Engine;

/// <summary>The time of the current frame. It changes only between frames.</summary>
public static class Clock
{
    public const float FixedStep = 0.02f;

    // Longest time step in seconds. A longer one would make all movements jump.
    const float LongestFrame = 1 / 3f;

    // Stored as double. A float would lose precision after some days.
    static double time;
    static double unscaledTime;

    /// <summary>Speed of game time; 1 is normal. Frame time, routines, tweens and animations follow it.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Seconds of game time since the last frame.</summary>
    public static float Delta { get; private set; }

    public static float UnscaledDelta { get; private set; }

    /// <summary>Seconds of game time since the start.</summary>
    public static float Time => (float)time;

    public static float UnscaledTime => (float)unscaledTime;

    /// <summary>Seconds since the start. Unlike <see cref="UnscaledTime"/>, it includes long pauses completely.</summary>
    public static double RealTime { get; private set; }

    /// <summary>Real time since the last frame in seconds. Unlike <see cref="UnscaledDelta"/>, it has no maximum.</summary>
    public static float RealDelta { get; private set; }

    public static int Frame { get; private set; }

    /// <summary>Raised when the game starts again in the same process, as tests do. Clear static state here if your code cannot use <c>Loop.Restarted</c> of the engine.</summary>
    public static event Action? Restarted;

    internal static void Advance(float seconds)
    {
        Frame++;
        RealDelta = seconds;
        RealTime += seconds;
        UnscaledDelta = MathF.Min(seconds, LongestFrame);
        unscaledTime += UnscaledDelta;
        Delta = UnscaledDelta * Scale;
        time += Delta;
    }

    internal static void Reset()
    {
        Scale = 1;
        Delta = UnscaledDelta = RealDelta = 0;
        time = unscaledTime = RealTime = 0;
        Frame = 0;
        Restarted?.Invoke();
    }
}
