namespace Kelto.Tests;

/// <summary>Goes on from noon, so that no day ends in the middle of a test.</summary>
sealed class MiddayClock : TimeProvider
{
    readonly TimeSpan ahead = GameDay.Of(DateTime.Now).AddHours(12) - DateTime.Now;

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead;
}
