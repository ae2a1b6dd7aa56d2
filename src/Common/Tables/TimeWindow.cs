using System.Globalization;

namespace Kelto;

/// <summary>Checks periods whose start and end are texts from tables, such as "2025:03:15.12:00".</summary>
public static class TimeWindow
{
    public static DateTime Parse(string text) => DateTime.ParseExact(text, ConstData.DATETIME_FORMAT, CultureInfo.InvariantCulture);

    /// <summary>
    /// Returns whether the current time is after the start and before the end. If either text is empty, the period is always open. If one is invalid, the period
    /// is never open.
    /// </summary>
    public static bool IsOpen(string start, string end) => IsOpen(start, end, GameClock.Now);

    public static bool IsOpen(string start, string end, DateTime now)
        => start == "" || end == "" || TryParse(start, out var from) && TryParse(end, out var to) && from < now && now < to;

    static bool TryParse(string text, out DateTime time)
        => DateTime.TryParseExact(text, ConstData.DATETIME_FORMAT, CultureInfo.InvariantCulture, DateTimeStyles.None, out time);
}
