namespace Kelto;

/// <summary>Days of the game. A day starts at 4:00, and daily, weekly and monthly limits follow it.</summary>
public static class GameDay
{
    const int FirstHour = 4;

    /// <summary>Returns the date of the game day that contains a time.</summary>
    public static DateTime Of(DateTime time) => time < StartOf(default) ? default : time.AddHours(-FirstHour).Date;

    public static DateTime StartOf(DateTime day) => day.AddHours(FirstHour);

    /// <summary>Returns the Monday of the game week that contains a time.</summary>
    public static DateTime WeekOf(DateTime time) => Of(time).AddDays(-(((int)Of(time).DayOfWeek + 6) % 7));
}
