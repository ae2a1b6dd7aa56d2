namespace Kelto;

/// <summary>The days of the game, which begin at four in the morning. Whatever happens once a day, a week or a month goes by them.</summary>
public static class GameDay
{
    const int FirstHour = 4;

    /// <summary>The date of the day that a time belongs to.</summary>
    public static DateTime Of(DateTime time) => time < StartOf(default) ? default : time.AddHours(-FirstHour).Date;

    public static DateTime StartOf(DateTime day) => day.AddHours(FirstHour);

    /// <summary>The Monday before a time, or that day itself.</summary>
    public static DateTime WeekOf(DateTime time) => Of(time).AddDays(-(((int)Of(time).DayOfWeek + 6) % 7));
}
