namespace Kelto.MainScene;

/// <summary>A map. Rolled up one sees its sign; unrolled, the road with its stages comes down beside it.</summary>
public sealed class StageMapCell : StageChooseRegionButtonCell
{
    public const float F_CELLWIDTH = 400, F_CELLFULLWIDTH = 980;
    const float Seconds = 0.5f, RoadSeconds = 0.25f, RoadGoneSeconds = 0.15f, Apart = 12;

    /// <summary>The road, which is only there while the map is unrolled.</summary>
    [Authored] public Group rightgroup = null!;
    [Authored] public ScrollView scrolrect = null!;
    [Authored] public StageInfo stageButton = null!;
    [Authored] public PlotInfo plotButton = null!;

    /// <summary>What the road leads through. Some maps are no place to walk: there a cord leads from stage to stage.</summary>
    [Authored] public SceneObject mist = null!, roadBefore = null!;
    [Authored] public Sprite roadPicture = null!, cordPicture = null!;

    /// <summary>Stands behind the last stage where the road goes on, to a point that is still locked.</summary>
    [Authored] public SceneObject beyond = null!;
    [Authored] public RectTransform lockedPoint = null!, roadBeyond = null!;

    [Authored] public Button normalButton = null!, hardbutton = null!;

    /// <summary>There is something new on the road by night.</summary>
    [Authored] public SceneObject hardMark = null!;

    /// <summary>The looks of a way that is chosen or not.</summary>
    [Authored] public Sprite chosenSprite = null!, otherSprite = null!;

    /// <summary>The map that comes after the last one, seen from afar.</summary>
    [Authored] public SceneObject ahead = null!;
    [Authored] public Image aheadPicture = null!;

    /// <summary>The map itself, which leaves room for the one ahead.</summary>
    [Authored] public RectTransform scroll = null!;

    readonly Latest sight = new();
    Rows<StageInfo>? stages;
    Rows<PlotInfo>? stories;

    public StageDataClass Map { get; private set; } = null!;

    bool HasRoad => Map.Map.mapType != "Daily";

    float Width => (Map.stageIsOpen ? F_CELLFULLWIDTH : F_CELLWIDTH) - scroll.SizeOffset.X;

    /// <param name="next">The map ahead of it, where there is one to be seen.</param>
    public void ConfigureCellStage(StageDataClass map, MapPreset? next, Action tapped, Action<StagePreset> choose)
    {
        Map = map;
        ShowAhead(next);
        Tweens.Stop(this);
        mainButton.Clicked = tapped;
        normalButton.Clicked = () => SetHard(false);
        hardbutton.Clicked = () => SetHard(true);
        rightgroup.Object.ActiveSelf = map.stageIsOpen;
        rightgroup.Alpha = 1;
        Object.Rect.Width = Width;
        Refresh();
        if (map.stageIsOpen) ShowEnd();

        void SetHard(bool isHard)
        {
            if (map.IsHardMode == isHard && map.stageIsOpen) return;
            map.IsHardMode = isHard;
            Refresh();
            if (map.stageIsOpen) ShowEnd();
            else tapped();
        }

        void Refresh()
        {
            mainName.Value = map.Map.name;
            checkmark.ActiveSelf = map.isShowTips && !map.stageIsOpen;
            SetPicture(map.ShownMap.StageBtnBg);
            normalButton.Object.ActiveSelf = hardbutton.Object.ActiveSelf = map.isShowHardButton;
            hardMark.ActiveSelf = map.isShowHardTips && !map.IsHardMode;
            normalButton.Get<Image>()!.Sprite = map.IsHardMode ? otherSprite : chosenSprite;
            hardbutton.Get<Image>()!.Sprite = map.IsHardMode ? chosenSprite : otherSprite;
            mist.ActiveSelf = roadBefore.ActiveSelf = HasRoad;
            ShowStages(choose);
        }
    }

    void ShowAhead(MapPreset? map)
    {
        ahead.ActiveSelf = map is not null;
        scroll.SizeOffset = new Vector2(map is null ? 0 : -ahead.Rect.Width - Apart, 0);
        if (map is null) sight.Drop();
        else sight.Take(AddressableTools.LoadAssetSpriteAsync(map.StageBtnBg, ReleaseMode.Default), sprite => aheadPicture.Sprite = sprite).Forget();
    }

    /// <summary>Unrolls it, or rolls it up.</summary>
    public void OpenField(Action moving)
    {
        Map.stageIsOpen = !Map.stageIsOpen;
        checkmark.ActiveSelf = Map.isShowTips && !Map.stageIsOpen;
        Tweens.Stop(this);
        var from = Object.Rect.Width;
        if (Map.stageIsOpen)
        {
            rightgroup.Object.ActiveSelf = true;
            rightgroup.Alpha = 0;
            ShowEnd();
            Tweens.Value(0, 1, RoadSeconds, share => rightgroup.Alpha = share).After(Seconds - RoadSeconds).For(this);
            Tweens.Value(from, Width, Seconds, SetWidth).With(Ease.OutCircular).For(this);
        }
        else
        {
            Tweens.Value(1, 0, RoadGoneSeconds, share => rightgroup.Alpha = share).For(this);
            Tweens.Value(from, Width, Seconds, SetWidth).With(Ease.OutCircular).Then(() => rightgroup.Object.ActiveSelf = false).For(this);
        }

        void SetWidth(float width)
        {
            Object.Rect.Width = width;
            moving();
        }
    }

    /// <summary>There the player goes on.</summary>
    void ShowEnd() => scrolrect.Position = Vector2.Zero;

    /// <summary>Behind each stage come the side stories that it has opened.</summary>
    void ShowStages(Action<StagePreset> choose)
    {
        (stages ??= new(stageButton)).Clear();
        (stories ??= new(plotButton)).Clear();
        beyond.ActiveSelf = Map.IsRoadGoingOn;
        var road = Map.Stages.ConvertAll(static stage => (stage.Row, stage.State, Stories: StageRules.GetSideStories(stage.Row)));
        var count = road.Sum(static stage => 1 + stage.Stories.Count);
        var index = 0;
        foreach (var (row, state, plots) in road)
        {
            var button = stages.Add();
            button.SetPresetData(row.ID);
            button.SetStageData(state, StageRules.StageOf(row)!);
            button.m_btn.Clicked = () => button.OnSelected(() => choose(row));
            Place(button);
            foreach (var plot in plots)
            {
                var story = stories.Add();
                story.SetPresetData(plot);
                Place(story);
            }
        }
        // A piece of the road leads past two points, so the last one may have brought what leads past the locked one.
        lockedPoint.AnchoredPosition = StageInfo.PlaceOf(isLeft: count % 2 == 1);
        roadBeyond.AnchoredPosition = new(roadBeyond.AnchoredPosition.X, count % 2 == 1 ? -beyond.Rect.Height : 0);
        beyond.Transform.MoveToLast();

        void Place<T>(InfoBase<T> point) => point.StandOnRoad(isLeft: index % 2 == 1, count + (beyond.ActiveSelf ? 2 : 0) - index++, HasRoad ? roadPicture : cordPicture);
    }
}
