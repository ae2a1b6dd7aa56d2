/*
 * Maps names to scripts that bring the game to a certain map screen. Each script starts from
 * InGame or Open, changes the test player's data where needed and then taps through the interface.
 * Stage is the base for the stage page, and WonStage builds on it by finishing a battle first. The
 * data must be set before the screen that reads it is opened or refreshed.
 */
using Kelto;
using Kelto.MainScene;
using Kelto.Networking;

namespace Launcher;

sealed class MapScripts : UiScripts
{
    const string Cells = "Stages/List/Scroll/View/Content/";

    /// <summary>
    /// Object paths in the order of the taps. The first leads to the map, the second to a region,
    /// so Road[..1] stops at the list of regions.
    /// </summary>
    static readonly string[] Road = ["FunctionButtons/Buttons/Map", Cells + "RegionButton(Clone)/Scroll/Tap"];

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["map"] = visitor => InGame(visitor, Road[..1]),
        ["stages"] = visitor => InGame(visitor, Road),
        ["stages-beside"] = SideStories,
        ["stages-daily"] = async visitor =>
        {
            await InGame(visitor);
            // First throws if no stage belongs to a map of type Daily.
            ButtonFunctionTools.ShowMap(StagePreset.Instance.Datas.First(static row => MapPreset.Instance.Find(row.mapID)?.mapType == "Daily").ID);
            await visitor.WaitUntilLoaded();
        },
        ["stage"] = Stage,
        ["stage-rest"] = async visitor =>
        {
            await Stage(visitor);
            var units = User.SabrelNetwork.SabrelDict.Values.ToList();
            // Set the units' state before the tap on Rest, so that the page opens with it. The
            // index 1 below needs at least two units.
            foreach (var unit in units) (unit.Fatigue, unit.FatigueChangeTime) = (120, GameTimeController.Now);
            units[1].DeadState = DeadState.Dying;
            await visitor.Tap("Ways/Rest");
        },
        ["exploration"] = async visitor =>
        {
            await visitor.Open("Exploration");
            // Points become available only while the exploration is being set up, so wait for one
            // before waiting for the loading to end.
            await MainThread.Until(static () => Scenes.FindAll<ExploreInfo>().Any(static point => point.IsAvailable));
            await visitor.WaitUntilLoaded();
        },
        ["record"] = visitor => WonStage(visitor, "Ways/Record"),
        ["quick-battle"] = visitor => WonStage(visitor, "Team/Sweep", "Runs/Most"),
        ["quick-result"] = visitor => WonStage(visitor, "Team/Sweep", "Runs/Most", "Before/Start"),
    };

    /// <summary>Opens a map for a screenshot. The test player has made much progress there, and has already seen one of several side stories.</summary>
    static async Task SideStories(Visitor visitor)
    {
        await InGame(visitor);
        foreach (var row in StagePreset.Instance.Datas.Where(static row => row.ID <= 129))
            User.StageNetwork.StageDict[row.ID] = new Stage { PresetID = row.ID, State = row.ID < 129, Achievements = new bool[3] };
        foreach (var plot in (int[])[6001, 6002, 6007])
            User.IllustrationNetwork.PlotDict[plot] = new Plot { PresetID = plot, IsUnlock = true, IsFinished = plot == 6001 };
        ButtonFunctionTools.ShowMap(128);
        await visitor.WaitUntilLoaded();
    }

    /// <summary>
    /// This overload has the exact shape of the dictionary's delegate, which the one with params
    /// does not.
    /// </summary>
    static Task Stage(Visitor visitor) => Stage(visitor, []);

    static async Task Stage(Visitor visitor, params string[] tapped)
    {
        await InGame(visitor);
        await User.IllustrationNetwork.SendPlayTalkDone(101, 101);
        await visitor.Tap(Road);
        // Opens stage 102 of map 1 directly instead of by a tap, and waits until its data has
        // loaded.
        await MapUIControl.GetInstance()!.OnMapButtonClick(1, StagePreset.Instance.DictID[102]);
        await visitor.WaitUntilLoaded();
        await visitor.Tap(tapped);
    }

    static async Task WonStage(Visitor visitor, params string[] tapped)
    {
        await Stage(visitor);
        await User.StageNetwork.StageBattleStart(102, User.TeamNetwork.CurrentTeamIndex);
        await User.StageNetwork.BattleFinished(true, [1, 1, 1, 1, 1], new byte[5], new byte[5]);
        // The page was opened before the victory, so it must be refreshed to show the result
        // before the taps.
        MapUIControl.GetInstance()!.stageUIControl.Refresh();
        await visitor.Tap(tapped);
        await visitor.WaitUntilLoaded();
    }
}
