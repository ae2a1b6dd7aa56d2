namespace Engine;

/// <summary>Tells whether the window is active, which means that it receives the input of the keyboard. Always true without a window.</summary>
public static class Focus
{
    static volatile bool isActive = true;

    /// <summary>True while the window is active. Can be read from any thread.</summary>
    public static bool IsActive => isActive;

    public static event Action<bool>? Changed;

    /// <summary>Called by the window when it becomes active or inactive.</summary>
    public static void Set(bool value)
    {
        if (isActive == value) return;
        isActive = value;
        Changed?.Invoke(value);
    }

    internal static void Reset()
    {
        Changed = null;
        isActive = true;
    }
}
