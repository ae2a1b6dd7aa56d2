/*
 * Defines walks that enter the game and tap their way into the map screen. The three plain walks
 * use growing prefixes of one list of paths; the last walk reports a talk as done first, then taps
 * the whole list and opens a stage.
 */
using Kelto;
using Kelto.MainScene;

namespace Launcher;

sealed class MapWalks : RoomWalks
{
    const string Cells = "Stages/List/Scroll/View/Content/";

    /// <summary>
    /// The order matters, since each tap needs the screen that the tap before it opened: Road[..1]
    /// ends at the map, Road[..2] in a region.
    /// </summary>
    static readonly string[] Road = ["FunctionButtons/Buttons/Map", Cells + "RegionButton(Clone)/Scroll/Tap", Cells + "MapButton(Clone)/Scroll/Tap"];

    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["map"] = visitor => InGame(visitor, Road[..1]),
        ["maps"] = visitor => InGame(visitor, Road[..2]),
        ["stages"] = visitor => InGame(visitor, Road),
        ["stage"] = async visitor =>
        {
            await InGame(visitor);
            await UserNetwork.GetInstance()!.IllustrationNetwork.SendPlayTalkDone(101, 101);
            foreach (var path in Road) await visitor.Tap(path);
            await MapUIControl.GetInstance()!.OnMapButtonClick(1, StagePreset.Instance.DictID[102]);
            await visitor.Settle();
        },
    };
}
