namespace Kelto;

/// <summary>The time that rows go by. A client that plays on a server sets its clock by that one.</summary>
public static class GameClock
{
    public static Func<DateTime> Source { get; set; } = static () => DateTime.Now;

    public static DateTime Now => Source();
}
