namespace Server;

/// <summary>
/// The clock of the machine in the time zone of Taipei, like a server that all players share. The days of the game therefore stay the same when a
/// player travels, and there is no daylight saving time.
/// </summary>
sealed class TaipeiClock : TimeProvider
{
    public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("Taipei", TimeSpan.FromHours(8), null, null);
}
