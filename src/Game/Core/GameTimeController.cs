namespace Kelto;

/// <summary>The clock of the server.</summary>
[Unbuilt]
public static class GameTimeController
{
    /// <summary>The server's time, or the device's while that is not known.</summary>
    public static DateTime Now => DateTime.Now;
}
