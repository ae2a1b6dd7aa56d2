/*
 * Checks the rules that decide whether a stage may be entered: its time window and its number of
 * passes. The first test needs no running game. It builds one preset row with values for both the
 * daily and the limited type, so the type alone decides which of them count. The second runs in a
 * game client, because it reads map 301 from the presets and writes stage records for the player.
 */
using Kelto.MainScene;

namespace Kelto.Tests;

public sealed class StageRulesTests
{
    /// <summary>
    /// General stays open at 12:00 on 21 December although the row's closeTime passed at 10:00, and
    /// Unopened stays closed although the day matches.
    /// </summary>
    [Theory]
    [InlineData(StageType.General, "2026-12-21 12:00", true)]
    [InlineData(StageType.Unopened, "2026-12-21 12:00", false)]
    // This daily stage is open on Mondays, such as 21 December 2026. A game day begins at 4:00.
    [InlineData(StageType.Daily, "2026-12-21 03:59", false)]
    [InlineData(StageType.Daily, "2026-12-21 04:00", true)]
    [InlineData(StageType.Daily, "2026-12-22 03:59", true)]
    [InlineData(StageType.Daily, "2026-12-22 04:00", false)]
    [InlineData(StageType.LimitedTime, "2026-12-20 10:00", false)]
    [InlineData(StageType.LimitedTime, "2026-12-20 10:01", true)]
    [InlineData(StageType.LimitedTime, "2026-12-21 10:00", false)]
    public void StageIsOpenOnlyInItsTimeWindow(StageType type, string now, bool isOpen)
    {
        // Both limits are exclusive for LimitedTime: 10:00 on the opening day is still closed,
        // 10:01 is open, and 10:00 on the closing day is closed again.
        var row = new StagePreset { type = type, dayOfWeek = [1], openTime = @"2026:12:20.10:00", closeTime = @"2026:12:21.10:00" };
        Assert.Equal(isOpen, StageRules.CheckStageTime(row, DateTime.Parse(now)));
        // A closeTime that is not a date closes the limited stage, while the other types keep
        // their result because they do not depend on it.
        row.closeTime = "tomorrow";
        Assert.Equal(isOpen && type != StageType.LimitedTime, StageRules.CheckStageTime(row, DateTime.Parse(now)));
    }

    [Fact]
    public void PassesAreLimitedByStageAndMap() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var (map, stages) = (MapPreset.Instance.Find(301)!, User.StageNetwork.StageDict);
        var rows = StagePreset.Instance.GetMapPool(301)!;
        foreach (var row in rows) stages[row.ID] = new Stage { PresetID = row.ID, Achievements = [true, true, true] };
        var (row0, record) = (rows[0], stages[rows[0].ID]);
        // With the passes used up, one extra pass makes the difference between the next two
        // checks. The limit must be above zero here, or this state would equal the one with
        // PassTimes 0, which expects the opposite answer.
        record.PassTimes = (byte)row0.passTimeLimited;
        Assert.False(StageRules.CheckPassTimeLimited(row0, record, extraPasses: 0));
        Assert.True(StageRules.CheckPassTimeLimited(row0, record, extraPasses: 1));
        record.PassTimes = 0;
        Assert.True(StageRules.CheckPassTimeLimited(row0, record, extraPasses: 0));
        Assert.Equal(row0.passTimeLimited > 0, StageRules.CheckisShowTips(map.ID, countsExtra: false));
    });
}
