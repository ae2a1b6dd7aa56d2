using System.Collections;
using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Horizontal list of all regions, or of the maps in the open region.</summary>
public sealed class StageChooseUI : UIView<StageChooseUIControl>, IListSource
{
    const float SecondsUntilStage = 0.2f;

    /// <summary>Total free height above and below the list on a high screen, in drawing units.</summary>
    const float Margins = 144;

    /// <summary>Size of the list for which the road pictures are drawn, in drawing units.</summary>
    static readonly Vector2 drawnSize = new(1644, 936);

    /// <summary>The stage at which the list opens next time. 0 means the stage that the player entered last. Null keeps the previous position.</summary>
    static int? awaitedStage;

    [Authored] public ScrollView scroll = null!;
    [Authored] public RecycledList list = null!;
    [Authored] public SceneObject regionButton = null!, mapButton = null!;

    List<MapDataClass> regions = [];
    List<StageDataClass> maps = [];
    MapDataClass? region;
    DateTime shownDay;

    static StageChooseUI() => Loop.Restarted += static () => awaitedStage = null;

    /// <summary>Scroll view of the expanded map; null if no map is expanded.</summary>
    ScrollView? Road => list.Cells.Values.Select(static cell => cell.Get<StageMapCell>()).FirstOrDefault(static cell => cell?.Map.stageIsOpen == true)?.scrolrect;

    /// <summary>True if the list shows the maps of a region, false if it shows the regions.</summary>
    public bool IsClickStage => region is not null;

    /// <summary>Selects the stage at which the list opens next time. 0 means the stage that the player entered last.</summary>
    public static void SetStageShow(int stageID) => awaitedStage = stageID;

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        Refresh();
        if (awaitedStage is not { } awaited) return;
        awaitedStage = null;
        var stage = awaited == 0 ? StageTools.GetLastEnteredStageId() : awaited;
        if (MapDataClass.MapOf(stage) is { } map) SwitchStageChooseRegion(map.mapType, stage);
    }

    /// <summary>
    /// Shows the maps of a region and expands the one with the given stage, or with the stage that the player entered last. If that stage is in another region,
    /// the newest map is expanded. Nothing happens if the region has no visible stage.
    /// </summary>
    public void SwitchStageChooseRegion(string mapType, int stageID = 0)
    {
        if (MapDataClass.All.Find(found => found.mapType == mapType) is not { } chosen) return;
        region = chosen;
        Refresh();
        scroll.Position = Vector2.Zero;
        var goal = stageID == 0 ? StageTools.GetLastEnteredStageId() : stageID;
        if (MapDataClass.MapOf(goal) is { } map && map.mapType == mapType)
            this.StartRoutine(OpenRoad(map, StagePreset.Instance.Find(goal)!.mapID != map.ID));
        else if (maps is [.., var newest] && (maps.Count == 1 || mapType != "Daily")) this.StartRoutine(OpenRoad(newest.Map, isHard: false));
    }

    /// <summary>Expands the map of a stage without animation. Returns the map; null if it is not in the open region.</summary>
    public StageDataClass? Unroll(StagePreset stage)
    {
        if (maps.Find(found => found.MapID == MapDataClass.MapOf(stage.ID)?.ID) is not { } map) return null;
        (map.stageIsOpen, map.IsHardMode) = (true, stage.mapID != map.MapID);
        list.Reload();
        return map;
    }

    public void DoBackAction()
    {
        region = null;
        Refresh();
        scroll.Position = Vector2.Zero;
    }

    /// <summary>
    /// Updates the list when a new game day begins: some maps are only open on certain days, and stages with a daily limit are available again.
    /// </summary>
    protected override void OnUpdate()
    {
        if (shownDay != default && GameDay.Of(GameTimeController.Now) != shownDay) BeginDay().Forget();
    }

    protected override void OnLateUpdate() => Fit();

    int IListSource.GetItemCount() => IsClickStage ? maps.Count : regions.Count;

    void IListSource.SetCell(SceneObject cell, int index)
    {
        if (cell.Get<StageMapCell>() is { } map)
            map.ConfigureCellStage(maps[index], index == maps.Count - 1 ? region!.Ahead : null, () => TapMap(index), row => uiControl.Choose(maps[index], row));
        else cell.Get<StageChooseRegionButtonCell>()!.ConfigureCellMap(regions[index], () =>
        {
            // Play the sound here: the list of maps replaces this button before the button could play it.
            cell.GetBelow<ButtonSe>()!.PlayeSe();
            SwitchStageChooseRegion(regions[index].mapType);
        });
    }

    /// <summary>Requests the quests of the new game day. The response also contains all other progress that the server has reset.</summary>
    async Task BeginDay()
    {
        shownDay = GameDay.Of(GameTimeController.Now);
        if (await Patiently.Ask(this, static refused => User.QuestNetwork.RefreshQuestList(refused: refused))) Refresh();
    }

    /// <summary>
    /// Updates the regions and maps. If the open region has no visible stage any more, the list returns to the regions. The expanded road keeps its scroll
    /// position unless its length has changed.
    /// </summary>
    void Refresh()
    {
        var left = Road;
        var (length, place) = (left?.Content.Height, left?.Position);
        shownDay = GameDay.Of(GameTimeController.Now);
        if (region?.StageData.Count == 0) region = null;
        (regions, maps) = (MapDataClass.All, region?.StageData ?? []);
        list.Cell = IsClickStage ? mapButton : regionButton;
        list.Source = this;
        Fit();
        list.Reload();
        if (place is { } before && Road is { } road && road.Content.Height == length) road.Position = before;
    }

    /// <summary>Adapts the list to high screens. Roads are enlarged, but regions only become higher, so that all of them stay visible.</summary>
    void Fit()
    {
        var place = scroll.Object.Rect;
        var height = MathF.Max(Object.Rect.Height - Margins, drawnSize.Y);
        var scale = IsClickStage ? height / drawnSize.Y : 1;
        var size = new Vector2(drawnSize.X, height) / scale;
        if (size == place.Size) return;
        (place.Size, place.LocalScale) = (size, new Vector3(scale));
    }

    IEnumerator OpenRoad(MapPreset map, bool isHard)
    {
        yield return Wait.Seconds(SecondsUntilStage);
        var index = maps.FindIndex(found => found.MapID == map.ID);
        // The player may have expanded another map during the wait.
        if (index < 0 || maps.Exists(static found => found.stageIsOpen)) yield break;
        maps[index].IsHardMode = isHard;
        if (isHard && list.Cells.TryGetValue(index, out var cell)) ((IListSource)this).SetCell(cell, index);
        TapMap(index);
    }

    /// <summary>Expands or collapses a map. All other maps are collapsed.</summary>
    void TapMap(int index)
    {
        foreach (var (other, cell) in list.Cells)
            if (other != index && maps[other].stageIsOpen) cell.Get<StageMapCell>()!.OpenField(static () => { });
        foreach (var (other, map) in maps.Index()) map.stageIsOpen &= other == index;
        if (!list.Cells.TryGetValue(index, out var tapped)) return;
        var isOpening = !maps[index].stageIsOpen;
        tapped.Get<StageMapCell>()!.OpenField(() =>
        {
            if (isOpening) Reveal(tapped.Rect);
        });
    }

    /// <summary>Scrolls the list so that a growing cell stays visible. If the cell is wider than the view, its left side is shown.</summary>
    void Reveal(RectTransform cell)
    {
        Layouts.Update();
        var (content, view) = (scroll.Content, (RectTransform)scroll.Content.Parent!);
        var spare = content.Width - view.Width;
        if (spare <= 0) return;
        var (left, start) = (cell.LocalPosition.X + cell.Rect.Min.X - content.Rect.Min.X, scroll.Position.X * spare);
        scroll.Position = new Vector2(Math.Clamp(Math.Clamp(start, left + MathF.Min(cell.Width - view.Width, 0), left), 0, spare) / spare, 0);
    }
}
