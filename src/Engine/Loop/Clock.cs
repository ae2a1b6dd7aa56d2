namespace Engine;

/// <summary>The time of the current frame. It moves only between frames.</summary>
public static class Clock
{
    public const float FixedStep = 0.02f;

    // A frame after a long pause must not make everything leap.
    const float LongestFrame = 1 / 3f;

    // Finer than what is told of them, or they would lose time in a run of days.
    static double time;
    static double unscaledTime;

    /// <summary>How fast game time passes: frame time, routines, tweens and animation follow it.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Seconds of game time since the last frame.</summary>
    public static float Delta { get; private set; }

    public static float UnscaledDelta { get; private set; }

    /// <summary>Seconds of game time since the start.</summary>
    public static float Time => (float)time;

    public static float UnscaledTime => (float)unscaledTime;

    /// <summary>Seconds since the start, long frames included whole.</summary>
    public static double RealTime { get; private set; }

    /// <summary>Seconds since the last frame, however long it was.</summary>
    public static float RealDelta { get; private set; }

    public static int Frame { get; private set; }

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
    }
}
