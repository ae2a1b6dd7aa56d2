using System.Collections;
using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Horizontal list of all regions, or of the maps in the open region.</summary>
public sealed class StageChooseUI : UIView<StageChooseUIControl>, IListSource
{
    const float SecondsUntilStage = 0.2f;

    /// <summary>Width of an open map and the closed one beside it, in UI units.</summary>
    const float NeighboursWidth = 1416;

    /// <summary>Size of the list for which the road pictures are drawn, in UI units.</summary>
    static readonly Vector2 referenceSize = new(1644, 936);

    /// <summary>Total free width beside the list, and total free height above and below it, in UI units.</summary>
    static readonly Vector2 margins = new(276, 144);

    /// <summary>The stage at which the list opens next time. 0 means the stage that the player entered last. Null keeps the previous position.</summary>
    static int? requestedStageID;

    [Authored] public ScrollView scroll = null!;
    [Authored] public RecycledList list = null!;
    [Authored] public SceneObject regionButton = null!, mapButton = null!;

    List<MapDataClass> regions = [];
    List<StageDataClass> maps = [];
    MapDataClass? region;
    DateTime shownDay;

    static StageChooseUI() => Loop.Restarted += static () => requestedStageID = null;

    /// <summary>Scroll view of the expanded map; null if no map is expanded.</summary>
    ScrollView? ExpandedRoad => list.Cells.Values.Select(static cell => cell.Get<StageMapCell>()).FirstOrDefault(static cell => cell?.Map.stageIsOpen == true)?.scrolrect;

    /// <summary>True if the list shows the maps of a region, false if it shows the regions.</summary>
    public bool IsClickStage => region is not null;

    /// <summary>Selects the stage at which the list opens next time. 0 means the stage that the player entered last.</summary>
    public static void SetStageShow(int stageID) => requestedStageID = stageID;

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        Refresh();
        if (requestedStageID is not { } awaited) return;
        requestedStageID = null;
        var stage = awaited == 0 ? StageTools.GetLastEnteredStageId() : awaited;
        if (MapDataClass.GetEasyMap(stage) is { } map) SwitchStageChooseRegion(map.mapType, stage);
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
        var targetStageID = stageID == 0 ? StageTools.GetLastEnteredStageId() : stageID;
        if (MapDataClass.GetEasyMap(targetStageID) is { } map && map.mapType == mapType)
            this.StartRoutine(ExpandAfterDelay(map, StagePreset.Instance.Find(targetStageID)!.mapID != map.ID));
        else if (maps is [.., var newest] && (maps.Count == 1 || mapType != "Daily")) this.StartRoutine(ExpandAfterDelay(newest.Map, isHard: false));
    }

    /// <summary>Expands the map of a stage without animation. Returns the map; null if it is not in the open region.</summary>
    public StageDataClass? ExpandMap(StagePreset stage)
    {
        if (maps.Find(found => found.MapID == MapDataClass.GetEasyMap(stage.ID)?.ID) is not { } map) return null;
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
        if (shownDay != default && GameDay.Of(GameTimeController.Now) != shownDay) RefreshForNewDay().Forget();
    }

    protected override void OnLateUpdate() => FitToScreen();

    int IListSource.GetItemCount() => IsClickStage ? maps.Count : regions.Count;

    void IListSource.SetCell(SceneObject cell, int index)
    {
        if (cell.Get<StageMapCell>() is { } map)
            map.ConfigureCellStage(maps[index], index == maps.Count - 1, region!.NextMap, () => ToggleMap(index), row => uiControl.OpenStage(maps[index], row));
        else cell.Get<StageChooseRegionButtonCell>()!.ConfigureCellMap(regions[index], () =>
        {
            // Play the sound here: the list of maps replaces this button before the button could play it.
            cell.GetBelow<ButtonSe>()!.PlayeSe();
            SwitchStageChooseRegion(regions[index].mapType);
        });
    }

    /// <summary>Requests the quests of the new game day. The response also contains all other progress that the server has reset.</summary>
    async Task RefreshForNewDay()
    {
        shownDay = GameDay.Of(GameTimeController.Now);
        if (await BackgroundRequest.Retry(this, static refused => User.QuestNetwork.RefreshQuestList(handleError: refused))) Refresh();
    }

    /// <summary>
    /// Updates the regions and maps. If the open region has no visible stage any more, the list returns to the regions. The expanded road keeps its scroll
    /// position unless its length has changed.
    /// </summary>
    void Refresh()
    {
        var previousRoad = ExpandedRoad;
        var (length, position) = (previousRoad?.Content.Height, previousRoad?.Position);
        shownDay = GameDay.Of(GameTimeController.Now);
        if (region?.StageData.Count == 0) region = null;
        (regions, maps) = (MapDataClass.All, region?.StageData ?? []);
        list.Cell = IsClickStage ? mapButton : regionButton;
        list.Source = this;
        FitToScreen();
        list.Reload();
        if (position is { } before && ExpandedRoad is { } road && road.Content.Height == length) road.Position = before;
    }

    /// <summary>
    /// Adapts the list to the shape of the screen. On a high screen, roads are enlarged, but regions only become higher, so that all of them stay visible. On a
    /// wide screen, the list becomes as wide as its content.
    /// </summary>
    void FitToScreen()
    {
        var rect = scroll.Object.Rect;
        var largest = Vector2.Max(Object.Rect.Size - margins, referenceSize);
        // Do not enlarge the open map so much that the edge of the list cuts off the map beside it.
        var scale = IsClickStage ? MathF.Min(largest.Y / referenceSize.Y, largest.X / NeighboursWidth) : 1;
        var width = Math.Clamp(scroll.Content.Width * scale, referenceSize.X, largest.X);
        var size = new Vector2(width, IsClickStage ? referenceSize.Y * scale : largest.Y) / scale;
        if (size == rect.Size) return;
        (rect.Size, rect.LocalScale) = (size, new Vector3(scale));
    }

    IEnumerator ExpandAfterDelay(MapPreset map, bool isHard)
    {
        yield return Wait.Seconds(SecondsUntilStage);
        var index = maps.FindIndex(found => found.MapID == map.ID);
        // The player may have expanded another map during the wait.
        if (index < 0 || maps.Exists(static found => found.stageIsOpen)) yield break;
        maps[index].IsHardMode = isHard;
        if (isHard && list.Cells.TryGetValue(index, out var cell)) ((IListSource)this).SetCell(cell, index);
        ToggleMap(index);
    }

    /// <summary>Expands or collapses a map. All other maps are collapsed.</summary>
    void ToggleMap(int index)
    {
        foreach (var (other, cell) in list.Cells)
            if (other != index && maps[other].stageIsOpen) cell.Get<StageMapCell>()!.OpenField(static () => { });
        foreach (var (other, map) in maps.Index()) map.stageIsOpen &= other == index;
        if (!list.Cells.TryGetValue(index, out var tapped)) return;
        var isOpening = !maps[index].stageIsOpen;
        tapped.Get<StageMapCell>()!.OpenField(() =>
        {
            if (isOpening) ScrollIntoView(tapped.Rect);
        });
    }

    /// <summary>Scrolls the list so that a growing cell stays visible. If the cell is wider than the view, its left side is shown.</summary>
    void ScrollIntoView(RectTransform cell)
    {
        Layouts.Update();
        var (content, view) = (scroll.Content, (RectTransform)scroll.Content.Parent!);
        var hiddenWidth = content.Width - view.Width;
        if (hiddenWidth <= 0) return;
        var (left, start) = (cell.LocalPosition.X + cell.Rect.Min.X - content.Rect.Min.X, scroll.Position.X * hiddenWidth);
        scroll.Position = new Vector2(Math.Clamp(Math.Clamp(start, left + MathF.Min(cell.Width - view.Width, 0), left), 0, hiddenWidth) / hiddenWidth, 0);
    }
}
