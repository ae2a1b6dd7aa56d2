namespace Kelto;

/// <summary>The speed of the game.</summary>
public static class GameTime
{
    /// <summary>The speed that the player has chosen for battles.</summary>
    public static float CurrentTimeScaleRecord = 1;

    static GameTime() => Loop.Restarted += Reset;

    public static bool IsTimeScaled { get; private set; }

    /// <summary>The one set last; 0 before the first.</summary>
    public static float TimeScale { get; private set; }

    /// <summary>While it is locked, the speed cannot be set.</summary>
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
