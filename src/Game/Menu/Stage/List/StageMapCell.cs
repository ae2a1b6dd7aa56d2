namespace Kelto.MainScene;

/// <summary>
/// A map in the list. Collapsed, it shows only its picture and name. Expanded, it shows the road with all visible stages, from the start at the bottom to the
/// newest stage at the top.
/// </summary>
public sealed class StageMapCell : StageChooseRegionButtonCell
{
    public const float F_CELLWIDTH = 400, F_CELLFULLWIDTH = 980;
    const float ResizeSeconds = 0.5f, RoadFadeInSeconds = 0.25f, RoadFadeOutSeconds = 0.15f, PreviewGap = 12, SlopeOffset = 140;

    /// <summary>The road with the stages. It is visible only while the map is expanded.</summary>
    [Authored] public Group rightgroup = null!;
    [Authored] public ScrollView scrolrect = null!;

    /// <summary>Second copy of the map's picture. It is shifted upwards, so that the landmark in the picture is visible above the road.</summary>
    [Authored] public Image sky = null!;
    [Authored] public StageInfo stageButton = null!;
    [Authored] public PlotInfo plotButton = null!;

    /// <summary>Pictures of the land along the road: the slope that leads to the left, the slope that leads to the right, the land beyond the last stage, and the start.</summary>
    [Authored] public Sprite[] greenLand = null!;

    /// <summary>
    /// Pictures of the snowy land along the road, in this order: slope that leads to the left, slope that leads to the right, land beyond the last stage, start
    /// of the road.
    /// </summary>
    [Authored] public Sprite[] snowyLand = null!;

    /// <summary>The land beyond the last visible stage, with the landmarks of the next stages.</summary>
    [Authored] public SceneObject landBeyond = null!;
    [Authored] public Image landBeyondImage = null!;
    [Authored] public Image[] nextLandmarks = null!;
    [Authored] public SceneObject lockedPoint = null!;

    /// <summary>The area beyond the last stage of the last map. A tap there tells the player that the road does not go on yet.</summary>
    [Authored] public Button roadEnd = null!;

    /// <summary>Start of the road. Daily maps have no road and no start.</summary>
    [Authored] public SceneObject start = null!;
    [Authored] public Image startLand = null!;

    [Authored] public Button normalButton = null!, hardbutton = null!;

    /// <summary>Badge for unfinished stages in the hard version of the map.</summary>
    [Authored] public SceneObject hardMark = null!;

    /// <summary>Sprites of the buttons for the normal and the hard version: selected and not selected.</summary>
    [Authored] public Sprite chosenSprite = null!, otherSprite = null!;

    /// <summary>Preview of the next map, which the player has not reached yet.</summary>
    [Authored] public SceneObject nextMapPreview = null!;
    [Authored] public Image nextMapPicture = null!;
    [Authored] public Button nextMapButton = null!;

    /// <summary>The map itself. It is narrower while the preview of the next map is visible.</summary>
    [Authored] public RectTransform scroll = null!;

    readonly LatestLoad previewPicture = new(), skyPicture = new();
    readonly LatestLoad[] nextLandmarkPictures = [new(), new()];
    Rows<StageInfo>? stages;
    Rows<PlotInfo>? stories;

    public StageDataClass Map { get; private set; } = null!;

    bool HasRoad => Map.Map.mapType != "Daily";

    Sprite[] Land => Map.ShownMap.hasSnow ? snowyLand : greenLand;

    float Width => (Map.stageIsOpen ? F_CELLFULLWIDTH : F_CELLWIDTH) - scroll.SizeOffset.X;

    /// <param name="isLast">True for the last visible map of the region.</param>
    /// <param name="next">The map after the last visible one; null if there is none. The last visible map shows a preview of it.</param>
    public void ConfigureCellStage(StageDataClass map, bool isLast, MapPreset? next, Action tapped, Action<StagePreset> choose)
    {
        Map = map;
        ShowPreview(isLast ? next : null);
        Tweens.Stop(this);
        mainButton.Clicked = tapped;
        normalButton.Clicked = () => SetHard(false);
        hardbutton.Clicked = () => SetHard(true);
        roadEnd.Clicked = static () => Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.FunctionNotOpenYet));
        rightgroup.Object.ActiveSelf = map.stageIsOpen;
        rightgroup.Alpha = 1;
        Object.Rect.Width = Width;
        Refresh();
        if (map.stageIsOpen) ScrollToNewestStage();

        void SetHard(bool isHard)
        {
            if (map.IsHardMode == isHard && map.stageIsOpen) return;
            map.IsHardMode = isHard;
            Refresh();
            if (map.stageIsOpen) ScrollToNewestStage();
            else tapped();
        }

        void Refresh()
        {
            mainName.Value = map.Map.name;
            checkmark.ActiveSelf = map.isShowTips && !map.stageIsOpen;
            SetPicture(map.ShownMap.StageBtnBg);
            sky.Object.ActiveSelf = HasRoad;
            skyPicture.Run(AddressableTools.LoadAssetSpriteAsync(map.ShownMap.StageBtnBg), sprite => sky.Sprite = sprite).Forget();
            normalButton.Object.ActiveSelf = hardbutton.Object.ActiveSelf = map.isShowHardButton;
            hardMark.ActiveSelf = map.isShowHardTips && !map.IsHardMode;
            normalButton.Get<Image>()!.Sprite = map.IsHardMode ? otherSprite : chosenSprite;
            hardbutton.Get<Image>()!.Sprite = map.IsHardMode ? chosenSprite : otherSprite;
            ShowStages(choose);
            roadEnd.Object.ActiveSelf = HasRoad && isLast && next is null && map.LockedStages.Count == 0;
        }
    }

    void ShowPreview(MapPreset? map)
    {
        nextMapPreview.ActiveSelf = map is not null;
        scroll.SizeOffset = new Vector2(map is null ? 0 : -nextMapPreview.Rect.Width - PreviewGap, 0);
        if (map is null) previewPicture.Cancel();
        else
        {
            previewPicture.Run(AddressableTools.LoadAssetSpriteAsync(map.StageBtnBg), sprite => nextMapPicture.Sprite = sprite).Forget();
            nextMapButton.Clicked = () => ShowRequiredStage(map);
        }
    }

    /// <summary>Tells the player which stage must be cleared before the first stage of a map opens.</summary>
    static void ShowRequiredStage(MapPreset map)
    {
        var first = StagePreset.Instance.GetMapPool(map.ID)?[0];
        if (first?.conditionID.FirstOrDefault(static stage => !User.StageNetwork.GetStageClear(stage)) is > 0 and var missing)
            Dialogs.OpenDialogMini(TutorialAccessControl.PassStageMessage(missing));
    }

    /// <summary>Expands the map, or collapses it if it is expanded.</summary>
    /// <param name="widthChanged">Called after each change of the width during the animation.</param>
    public void OpenField(Action widthChanged)
    {
        Map.stageIsOpen = !Map.stageIsOpen;
        checkmark.ActiveSelf = Map.isShowTips && !Map.stageIsOpen;
        Tweens.Stop(this);
        var from = Object.Rect.Width;
        if (Map.stageIsOpen)
        {
            rightgroup.Object.ActiveSelf = true;
            rightgroup.Alpha = 0;
            ScrollToNewestStage();
            Tweens.Value(0, 1, RoadFadeInSeconds, fraction => rightgroup.Alpha = fraction).After(ResizeSeconds - RoadFadeInSeconds).For(this);
            Tweens.Value(from, Width, ResizeSeconds, SetWidth).With(Ease.OutCircular).For(this);
        }
        else
        {
            Tweens.Value(1, 0, RoadFadeOutSeconds, fraction => rightgroup.Alpha = fraction).For(this);
            Tweens.Value(from, Width, ResizeSeconds, SetWidth).With(Ease.OutCircular).Then(() => rightgroup.Object.ActiveSelf = false).For(this);
        }

        void SetWidth(float width)
        {
            Object.Rect.Width = width;
            widthChanged();
        }
    }

    /// <summary>Scrolls to the top of the road, where the newest stage is.</summary>
    void ScrollToNewestStage() => scrolrect.Position = Vector2.UnitY;

    /// <summary>
    /// Creates the stages and side stories. On a road, the first stage is at the bottom and each side story is above its stage. Maps without a road list them
    /// from top to bottom.
    /// </summary>
    void ShowStages(Action<StagePreset> choose)
    {
        (stages ??= new(stageButton)).Clear();
        (stories ??= new(plotButton)).Clear();
        var light = Color.Parse(Map.ShownMap.light);
        // Each stage is followed by its side stories. The number 0 stands for the stage itself.
        var points = (from stage in Map.Stages from story in StageRules.GetSideStories(stage.Row).Prepend(0) select (stage.Row, stage.State, story)).ToList();
        for (var i = 0; i < points.Count; i++)
        {
            var index = HasRoad ? points.Count - 1 - i : i;
            var (row, state, plot) = points[index];
            if (plot == 0)
            {
                var button = stages.Add();
                button.SetPresetData(row.ID);
                button.SetStageData(state, StageRules.StageOf(row)!);
                button.playerFigure.ActiveSelf = HasRoad && row == points[^1].Row;
                button.m_btn.Clicked = () => button.OnSelected(() => choose(row));
                Place(button);
            }
            else
            {
                var story = stories.Add();
                story.SetPresetData(plot);
                Place(story);
            }

            void Place<T>(InfoBase<T> point)
                => point.ShowLand(!HasRoad ? null : Land[index % 2 == 0 ? 1 : 0], light, isLast: i == points.Count - 1);
        }
        ShowLand(points.Count, light);
    }

    /// <summary>Shows the pictures of the land at the start of the road and beyond its last stage.</summary>
    void ShowLand(int points, Color light)
    {
        landBeyond.ActiveSelf = start.ActiveSelf = HasRoad;
        start.Transform.MoveToLast();
        (landBeyondImage.Sprite, startLand.Sprite) = (Land[2], Land[3]);
        landBeyondImage.Color = startLand.Color = light;
        // Align the road in this picture with the end of the last slope.
        landBeyondImage.Object.Rect.AnchoredPosition = new(points % 2 == 1 ? 0 : -SlopeOffset, landBeyondImage.Object.Rect.AnchoredPosition.Y);
        var next = Map.LockedStages;
        lockedPoint.ActiveSelf = next.Count > 0;
        for (var i = 0; i < nextLandmarks.Length; i++)
        {
            if (i < next.Count) StageInfo.ShowLandmark(next[i], nextLandmarks[i], nextLandmarkPictures[i]);
            else nextLandmarks[i].Object.ActiveSelf = false;
        }
    }
}
