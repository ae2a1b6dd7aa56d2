/*
 * Displays one map's state and progress on its button, and holds no rules of its own. MapUI works
 * out the percentage, calls SetMapState and then, below 100 percent, SetCompleteText.
 */
namespace Kelto.MainScene;

/// <summary>Button of a map, with its name and the player's progress.</summary>
public sealed class MapInfo : Component
{
    [Authored] public Button place = null!, title = null!;
    [Authored] public Text stageName = null!, percent = null!;
    [Authored] public Image placePicture = null!, bar = null!;
    [Authored] public SceneObject exploring = null!;
    [Authored] public Sprite passThroughPlace = null!, clearPlace = null!, lowBar = null!, highBar = null!, clearBar = null!;

    public int MapID { get; private set; }

    public MapState state { get; private set; }

    public void SetMapID(int mapID) => MapID = mapID;

    public void SetStageName(string name) => stageName.Value = name;

    public void SetExploring(bool isExploring) => exploring.ActiveSelf = isExploring;

    public void SetOnClickAction(Action? action) => place.Clicked = title.Clicked = action;

    /// <summary>
    /// Only Clear writes the text and the bar here. For PassThrough they keep their old content
    /// until SetCompleteText runs.
    /// </summary>
    public void SetMapState(MapState next)
    {
        state = next;
        Object.ActiveSelf = next != MapState.Prohibited;
        placePicture.Sprite = next == MapState.Clear ? clearPlace : passThroughPlace;
        if (next == MapState.Clear) (percent.Value, bar.Sprite, bar.FillAmount) = ("完成", clearBar, 1);
    }

    /// <param name="done">Progress in percent, from 0 to 100.</param>
    public void SetCompleteText(int done) => (percent.Value, bar.Sprite, bar.FillAmount) = ($"{done}%", done >= 50 ? highBar : lowBar, done / 100f);
}
