/*
 * Checks when quests of each refresh type become due again after their last change. The local
 * function sets the game clock first, because CheckDatetimeReset is not given the current time.
 * Each expected moment is tested from both sides: due at that minute, not yet one minute earlier.
 */
namespace Kelto.Tests;

public class QuestTests
{
    /// <summary>Days begin at four in the morning, weeks on Mondays.</summary>
    [Theory]
    [InlineData(RefreshType.Daily, "2025-03-05T03:59", "2025-03-05T04:00")]
    [InlineData(RefreshType.Daily, "2025-03-05T04:01", "2025-03-06T04:00")]
    [InlineData(RefreshType.Weekly, "2025-03-02T23:00", "2025-03-03T04:00")]
    [InlineData(RefreshType.Weekly, "2025-03-03T05:00", "2025-03-10T04:00")]
    [InlineData(RefreshType.Weekly, "2025-03-08T05:00", "2025-03-10T04:00")]
    [InlineData(RefreshType.Once, "2025-03-05T03:59", null)]
    public void QuestsResetAtFourInTheMorning(RefreshType type, string lastChange, string? expected)
    {
        using var world = new World();
        var clock = new SceneObject("Clock").Add<GameTimeController>();
        // Without an expected reset, a date one year before the largest DateTime is used, and even
        // then nothing may be due.
        Assert.Equal(expected is not null, IsResetAt(expected is null ? DateTime.MaxValue.AddYears(-1) : DateTime.Parse(expected)));
        if (expected is not null) Assert.False(IsResetAt(DateTime.Parse(expected).AddMinutes(-1)));

        bool IsResetAt(DateTime now)
        {
            clock.StartGameTimer(now);
            return QuestNetwork.CheckDatetimeReset(type, DateTime.Parse(lastChange));
        }
    }
}
