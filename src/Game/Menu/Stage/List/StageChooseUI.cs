using System.Collections;
using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>The regions side by side, or the maps of one.</summary>
public sealed class StageChooseUI : UIView<StageChooseUIControl>, IListSource
{
    const float SecondsUntilStage = 0.2f;

    /// <summary>What a high screen leaves free above and below the list.</summary>
    const float Margins = 144;

    /// <summary>Of the list, as roads are drawn for it.</summary>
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

    /// <summary>The one that is unrolled.</summary>
    ScrollView? Road => list.Cells.Values.Select(static cell => cell.Get<StageMapCell>()).FirstOrDefault(static cell => cell?.Map.stageIsOpen == true)?.scrolrect;

    /// <summary>Whether the maps of a region are shown.</summary>
    public bool IsClickStage => region is not null;

    /// <summary>Lets the list open at a stage the next time. 0 means the stage that the player entered last.</summary>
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

    /// <summary>Shows the maps of a region, with the road unrolled on which the player was last, or the newest one. A region without any stage stays closed.</summary>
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

    /// <summary>Lets the road to a stage be seen at once. Returns its map, or null if that is not there.</summary>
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

    /// <summary>Some maps are only open on some days, and may then be passed again.</summary>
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
            // The maps take its place before it would be heard.
            cell.GetBelow<ButtonSe>()!.PlayeSe();
            SwitchStageChooseRegion(regions[index].mapType);
        });
    }

    /// <summary>With the quests the server tells what has begun anew.</summary>
    async Task BeginDay()
    {
        shownDay = GameDay.Of(GameTimeController.Now);
        if (await Patiently.Ask(this, static refused => User.QuestNetwork.RefreshQuestList(refused: refused))) Refresh();
    }

    /// <summary>
    /// Reads everything anew. A region whose last stage has closed meanwhile closes, too. Whoever comes back finds the road as she left it, unless it leads
    /// farther now.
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

    /// <summary>On a high screen, roads are larger. Regions are only higher, so that all of them are seen.</summary>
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
        // Meanwhile the player may have unrolled another one.
        if (index < 0 || maps.Exists(static found => found.stageIsOpen)) yield break;
        maps[index].IsHardMode = isHard;
        if (isHard && list.Cells.TryGetValue(index, out var cell)) ((IListSource)this).SetCell(cell, index);
        TapMap(index);
    }

    /// <summary>Only one road is seen at a time.</summary>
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

    /// <summary>Moves the list so that a cell which grows stays in view, or its left side if it is wider than that.</summary>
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
