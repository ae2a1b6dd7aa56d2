namespace Engine;

/// <summary>Whether the player is using the window. Without a window, this is always true.</summary>
public static class Focus
{
    static volatile bool isHere = true;

    /// <summary>Can be read from any thread.</summary>
    public static bool IsHere => isHere;

    public static event Action<bool>? Changed;

    /// <summary>Called by the window.</summary>
    public static void Set(bool value)
    {
        if (isHere == value) return;
        isHere = value;
        Changed?.Invoke(value);
    }

    internal static void Reset()
    {
        Changed = null;
        isHere = true;
    }
}
