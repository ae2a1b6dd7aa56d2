namespace Kelto;

public static partial class Tools
{
    public static DayOfWeek GetNowDayofWeek(DateTime nowTime) => GameDay.Of(nowTime).DayOfWeek;

    /// <summary>Returns the remaining time of a countdown after this frame.</summary>
    public static TimeSpan CountDownTimer(TimeSpan span)
    {
        var left = span - TimeSpan.FromSeconds(Clock.Delta);
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    /// <summary>Returns a duration as hours, minutes and seconds. Whole days are left out.</summary>
    public static string GetTimeText(TimeSpan span) => span.ToString(@"hh\:mm\:ss");
}
