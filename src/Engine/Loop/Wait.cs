namespace Engine;

/// <summary>Something for which a <see cref="Routine"/> can wait, by yielding it.</summary>
public abstract class Wait
{
    /// <summary>Waits for the next frame, like yielding null.</summary>
    public static Wait Frame => new Frames(Clock.Frame);

    /// <summary>Waits for a number of seconds of game time. Zero or less does not wait.</summary>
    public static Wait Seconds(float seconds) => new GameTime(Clock.Time + seconds);

    public static Wait Until(Func<bool> condition) => new Condition(condition);

    internal abstract bool IsOver();

    sealed class Frames(int frame) : Wait
    {
        internal override bool IsOver() => Clock.Frame > frame;
    }

    sealed class GameTime(float end) : Wait
    {
        internal override bool IsOver() => Clock.Time >= end;
    }

    sealed class Condition(Func<bool> condition) : Wait
    {
        internal override bool IsOver() => condition();
    }
}
