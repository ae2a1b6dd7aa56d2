/*
 * Checks which stories FindUnlockable offers for a fixed player state. The constructor fills a
 * user with units, stages, illustrations and plots; each case then writes a Plot table with a
 * single row and loads it before asking. That row has ID 1, so the result is either that ID or
 * nothing.
 */
namespace Kelto.Tests;

/// <summary>Conditions that unlock stories.</summary>
public sealed class PlotTests : IDisposable
{
    readonly TableFiles files = new();
    readonly UserNetwork user = new();

    public PlotTests()
    {
        // Two units share preset 5: one has the level, the other the favorability. The Own story
        // that asks for 3 and 10 passes, so different units may meet the two conditions.
        user.SabrelNetwork.RecvSabrelList([
            new() { ID = 1, PresetID = 5, Level = 10, FavorabilityLevel = 1 }, new() { ID = 2, PresetID = 5, FavorabilityLevel = 3 },
            new() { ID = 3, PresetID = 6, Level = 10, FavorabilityLevel = 5 }]);
        // The share of ones per point is 1/3, 2/3 and 1, on average 66.7 percent. A completion of
        // 66 is therefore reached and 67 is not.
        user.StageNetwork.RecvStageList([
            new() { PresetID = 100, State = true, ExplorePoints = { [1] = new() { StateDatas = "100" }, [2] = new() { StateDatas = "011" }, [3] = new() { StateDatas = "1" } } },
            new() { PresetID = 101 }]);
        user.IllustrationNetwork.UpdateIllustrationSB(5, 6);
        // Plot 1 is the story under test; it is unfinished and carries the counters that
        // stageCount and dormDuration are compared with.
        user.IllustrationNetwork.UpdatePlotDict(new Plot { PresetID = 50, IsFinished = true }, new Plot { PresetID = 1, StageCount = 2, DormDuration = 60 });
    }

    public void Dispose() => files.Dispose();

    [Theory]
    [InlineData("""{"plotType": "Main", "clearedStageID": 101}""", true)]
    [InlineData("""{"plotType": "Main"}""", false)]
    [InlineData("""{"plotType": "Sub"}""", true)]
    [InlineData("""{"plotType": "Sub", "clearedStageID": 100, "openStageID": 101, "illustrationSB": [5, 6], "exploreCompletion": 66, "clearedPlotID": 50}""", true)]
    [InlineData("""{"plotType": "Sub", "clearedStageID": 101}""", false)]
    [InlineData("""{"plotType": "Sub", "illustrationSB": [5, 7]}""", false)]
    [InlineData("""{"plotType": "Sub", "exploreCompletion": 67}""", false)]
    [InlineData("""{"plotType": "Sub", "clearedPlotID": 1}""", false)]
    [InlineData("""{"plotType": "Own", "plotSB": [5]}""", true)]
    [InlineData("""{"plotType": "Own"}""", false)]
    [InlineData("""{"plotType": "Own", "plotSB": [5], "sbFavLevel": [3], "sbLevel": [10]}""", true)]
    [InlineData("""{"plotType": "Own", "plotSB": [5], "sbFavLevel": [4]}""", false)]
    [InlineData("""{"plotType": "Shared", "plotSB": [5, 6], "sbFavLevel": [3, 5], "sbLevel": [10, 20], "stageCount": 2, "dormDuration": 60}""", true)]
    [InlineData("""{"plotType": "Shared", "plotSB": [5, 6], "sbFavLevel": [3, 6]}""", false)]
    [InlineData("""{"plotType": "Shared", "plotSB": [5, 6], "stageCount": 3}""", false)]
    [InlineData("""{"plotType": "Event"}""", false)]
    public void StoryUnlocksWhenItsConditionsAreMet(string row, bool expected)
    {
        // Inserting at index 1 puts the ID right behind the opening brace. Stage 100 names plot 1
        // as its plotMainID, which ties the Main cases to a stage.
        files.Write("Plot", $"[{row.Insert(1, "\"ID\": 1, ")}]").Write("Stage", """[{"ID": 100, "plotMainID": 1}, {"ID": 101}]""")
            .Load(PlotPreset.Instance.InitializeAsync, StagePreset.Instance.InitializeAsync);
        Assert.Equal(expected ? [1] : [], user.IllustrationNetwork.FindUnlockable());
    }
}
