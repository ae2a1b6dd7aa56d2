using Kelto.Networking;
using static Kelto.MainScene.StageState;

namespace Kelto.MainScene;

/// <summary>When stages are open, and which of them are worth a mark.</summary>
public static class StageRules
{
    static StageNetwork Network => User.StageNetwork;

    /// <summary>A stage is unlocked when the server has told of it.</summary>
    public static Stage? StageOf(StagePreset row) => Network.StageDict.GetValueOrDefault(row.ID);

    /// <summary>The side stories beside a stage that the player can hear.</summary>
    public static List<int> GetSideStories(StagePreset row)
        => [.. ((int[])[.. row.plotBranchID, .. row.plotCharacterID, .. row.plotCooperationID])
            .Where(static plot => User.IllustrationNetwork.PlotDict.GetValueOrDefault(plot)?.IsUnlock == true)];

    public static StageState CheckStageState(StagePreset row)
    {
        if (StageOf(row) is not { } stage) return Unopened_Locked;
        if (!CheckStageTime(row, GameClock.Now)) return Unopened_Time;
        return row.type == StageType.Story || CheckPassTimeLimited(row, stage, GetExtraPassCount(row)) ? Opened : Unopened_PassTime;
    }

    public static bool CheckStageTime(StagePreset row, DateTime now) => row.type switch
    {
        StageType.General or StageType.Story => true,
        StageType.Daily => row.dayOfWeek.Contains((int)GameDay.Of(now).DayOfWeek),
        StageType.LimitedTime => row is { openTime: not "", closeTime: not "" } && TimeWindow.IsOpen(row.openTime, row.closeTime, now),
        _ => false,
    };

    /// <summary>Some subscriptions let a stage be passed more often.</summary>
    public static int GetExtraPassCount(StagePreset row) => User.SubscriptionNetwork.GetExtraPassCount(row.ID.ToString());

    /// <summary>Whether a stage may still be passed, by its own limit and by that of its map.</summary>
    public static bool CheckPassTimeLimited(StagePreset row, Stage stage, int extra) => CountPassesLeft(row, stage, extra) > 0;

    /// <summary>How often that is.</summary>
    public static int CountPassesLeft(StagePreset row, Stage stage, int extra)
    {
        var mapLimit = MapPreset.Instance.Find(row.mapID)?.passTimeLimited ?? 0;
        var passedOnMap = StagePreset.Instance.GetMapPool(row.mapID)?.Sum(static other => StageOf(other)?.PassTimes ?? 0) ?? 0;
        return Math.Min(Left(mapLimit, passedOnMap), Left(row.passTimeLimited, stage.PassTimes));

        int Left(int limit, int passed) => limit < 1 ? int.MaxValue : limit + extra - passed;
    }

    /// <summary>How many times as much a stage drops with a unit of which it is fond, "x1.2"; empty for nobody special.</summary>
    public static string GetDropBonus(StagePreset? stage, int presetID)
        => Parser.ToInts(stage?.DropsBonusID, ',').Select(DropsBonusPreset.Instance.Find).FirstOrDefault(row => row?.BonusCharacterID == presetID) is { } bonus
            ? FormattableString.Invariant($"x{bonus.BonusRate / 100 + 1}") : "";

    /// <summary>A mark stands where passes are left that run out, and where nothing has been achieved yet.</summary>
    public static bool CheckisShowTips(int mapID, bool countsExtra)
    {
        return StagePreset.Instance.GetMapPool(mapID)?.Exists(row => row.type != StageType.Story && StageOf(row) is { } stage
            && (RunsOut(row, stage) || !stage.Achievements.Contains(true))) == true;

        bool RunsOut(StagePreset row, Stage stage)
            => row.passTimeLimited >= 1 && CheckPassTimeLimited(row, stage, countsExtra ? GetExtraPassCount(row) : 0);
    }
}
