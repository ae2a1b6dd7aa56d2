using System.Globalization;

namespace Kelto;

/// <summary>The times between which something is open, as tables write them: "2025:03:15.12:00".</summary>
public static class TimeWindow
{
    public static DateTime Parse(string text) => DateTime.ParseExact(text, ConstData.DATETIME_FORMAT, CultureInfo.InvariantCulture);

    /// <summary>Open strictly between both times, and always where one of them is empty. What cannot be read never opens, and closes nothing else.</summary>
    public static bool IsOpen(string start, string end) => IsOpen(start, end, GameClock.Now);

    public static bool IsOpen(string start, string end, DateTime now)
        => start == "" || end == "" || TryParse(start, out var from) && TryParse(end, out var to) && from < now && now < to;

    static bool TryParse(string text, out DateTime time)
        => DateTime.TryParseExact(text, ConstData.DATETIME_FORMAT, CultureInfo.InvariantCulture, DateTimeStyles.None, out time);
}
