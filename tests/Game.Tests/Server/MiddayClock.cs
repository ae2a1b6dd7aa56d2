namespace Kelto.Tests;

/// <summary>A running clock that starts at noon, so that no day ends during a test.</summary>
sealed class MiddayClock : TimeProvider
{
    readonly TimeSpan ahead = GameDay.Of(DateTime.Now).AddHours(12) - DateTime.Now;

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead;
}
