namespace Kelto;

/// <summary>The time that decides what is open and what has expired. The client sets it to the time of the server.</summary>
public static class GameClock
{
    public static Func<DateTime> Source { get; set; } = static () => DateTime.Now;

    public static DateTime Now => Source();
}
