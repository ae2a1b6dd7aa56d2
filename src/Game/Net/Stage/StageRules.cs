using Kelto.Networking;
using static Kelto.MainScene.StageState;

namespace Kelto.MainScene;

/// <summary>Rules of stages: when a stage is open, and when a map gets a badge.</summary>
public static partial class StageRules
{
    /// <summary>The stage whose page is open on the map; null if none is open. <c>Menu/Map</c> implements this property.</summary>
    public static partial StagePreset? Current { get; }

    static StageNetwork Network => User.StageNetwork;

    /// <summary>Returns the player's progress in a stage; null if the stage is locked.</summary>
    public static Stage? StageOf(StagePreset row) => Network.StageDict.GetValueOrDefault(row.ID);

    /// <summary>Returns the IDs of the unlocked side stories of a stage.</summary>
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

    /// <summary>Returns how many additional times the player can complete a stage because of monthly cards.</summary>
    public static int GetExtraPassCount(StagePreset row) => User.SubscriptionNetwork.GetExtraPassCount(row.ID.ToString());

    /// <summary>Returns whether the player can complete a stage once more. Both the stage and its map can have a limit.</summary>
    public static bool CheckPassTimeLimited(StagePreset row, Stage stage, int extraPasses) => CountPassesLeft(row, stage, extraPasses) > 0;

    /// <summary>Returns how many times the player can still complete a stage before its limit or the limit of its map is reached.</summary>
    public static int CountPassesLeft(StagePreset row, Stage stage, int extraPasses)
    {
        var mapLimit = MapPreset.Instance.Find(row.mapID)?.passTimeLimited ?? 0;
        var passedOnMap = StagePreset.Instance.GetMapPool(row.mapID)?.Sum(static other => StageOf(other)?.PassTimes ?? 0) ?? 0;
        return Math.Min(Left(mapLimit, passedOnMap), Left(row.passTimeLimited, stage.PassTimes));

        int Left(int limit, int usedPasses) => limit < 1 ? int.MaxValue : limit + extraPasses - usedPasses;
    }

    /// <summary>Returns the factor by which a unit increases the rewards of a stage, such as "x1.2". The text is empty if there is no bonus.</summary>
    public static string GetDropBonus(StagePreset? stage, int presetID)
        => Parser.ToInts(stage?.DropsBonusID, ',').Select(DropsBonusPreset.Instance.Find).FirstOrDefault(row => row?.BonusCharacterID == presetID) is { } bonus
            ? FormattableString.Invariant($"x{bonus.BonusRate / 100 + 1}") : "";

    /// <summary>
    /// Returns whether the button of a map shows a badge. It does if the player can still complete a stage that has a limit, or has no achievement in one of
    /// the battle stages.
    /// </summary>
    /// <param name="countsExtra">Whether to include the additional times that monthly cards allow.</param>
    public static bool CheckisShowTips(int mapID, bool countsExtra)
    {
        return StagePreset.Instance.GetMapPool(mapID)?.Exists(row => row.type != StageType.Story && StageOf(row) is { } stage
            && (RunsOut(row, stage) || !stage.Achievements.Contains(true))) == true;

        bool RunsOut(StagePreset row, Stage stage)
            => row.passTimeLimited >= 1 && CheckPassTimeLimited(row, stage, countsExtra ? GetExtraPassCount(row) : 0);
    }
}
