namespace Kelto;

/// <summary>Speed of the game time. 1 is the normal speed.</summary>
public static class GameTime
{
    /// <summary>Speed that the player has selected for battles, as a factor.</summary>
    public static float CurrentTimeScaleRecord = 1;

    static GameTime() => Loop.Restarted += Reset;

    public static bool IsTimeScaled { get; private set; }

    /// <summary>Speed that was set last, as a factor; 0 if none was set yet.</summary>
    public static float TimeScale { get; private set; }

    /// <summary>True while the speed is locked: <see cref="SetTimeScale"/> then does nothing.</summary>
    public static bool IsTimeScaleLocked { get; private set; }

    public static void SetTimeScale(float scale)
    {
        if (IsTimeScaleLocked) return;
        Clock.Scale = TimeScale = scale;
        IsTimeScaled = MathF.Abs(scale - 1) > 1e-6f;
    }

    public static void LockTimeScale() => IsTimeScaleLocked = true;

    public static void UnlockTimeScale() => IsTimeScaleLocked = false;

    static void Reset() => (CurrentTimeScaleRecord, TimeScale, IsTimeScaled, IsTimeScaleLocked) = (1, 0, false, false);
}
