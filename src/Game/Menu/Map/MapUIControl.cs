using static Kelto.ShortcutMenuUI;

namespace Kelto.MainScene;

/// <summary>Controls the map screens: the list of regions, maps and stages, and the detail page of a stage.</summary>
public sealed class MapUIControl : UIControl<MapSelectUI>
{
    const float SecondsBetweenTaps = 0.4f;

    [Authored] public MapSelectUI mapSelectUI = null!;

    /// <summary>Parent of the elements that are displayed in front of all others on the map screens.</summary>
    [Authored] public SceneObject top = null!;
    [Authored] public Button returnButton = null!;
    [Authored] public StageChooseUIControl stageChooseUIConrol = null!;
    [Authored] public StageUIControl stageUIControl = null!;

    /// <summary>True if the detail page of a stage is open, or will open again when the player returns to the map screens.</summary>
    public bool isStageUIActive;

    /// <summary>Time at which the current page was opened, in seconds of <see cref="Clock.UnscaledTime"/>.</summary>
    float openedAt;

    protected override MapSelectUI View => mapSelectUI;

    /// <summary>The stage whose detail page is open; null if none is open.</summary>
    public StagePreset? StagePreset => isStageUIActive ? stageUIControl.m_stagePreset : null;

    UIControl CurrentPage => isStageUIActive ? stageUIControl : stageChooseUIConrol;

    public static MapUIControl? GetInstance() => Only<MapUIControl>.Instance;

    public AudioClip? GetBGM() => bgm.FirstOrDefault();

    public override void ShowUI(EventArgs? e)
    {
        ShortcutSceneManager.GetInstance()?.SetButtonState(ButtonType_Bottom.MapButton);
        base.ShowUI(e);
        top.ActiveSelf = true;
        openedAt = Clock.UnscaledTime;
        // The caller asked for a certain map: show the list instead of a stage page.
        if (e is StageChooseUIEventArgs) isStageUIActive = false;
        CurrentPage.ShowUI(e);
        User.ErrandNetwork.GetErrandData(_ => mapSelectUI.UpdateErrandCompletedMark()).Forget();
    }

    public override void HideUI(Action? completeAction)
    {
        CurrentPage.HideUI(null);
        top.ActiveSelf = false;
        base.HideUI(completeAction);
    }

    /// <summary>Loads and opens the detail page of a stage.</summary>
    public async Task OnMapButtonClick(int mapID, StagePreset row)
    {
        User.Player.NowStageID = row.ID;
        await LoadUI.Cover(() => stageUIControl.SetStageData(mapID, row));
        if (!IsVisible() || isStageUIActive) return;
        stageChooseUIConrol.HideUI(null);
        isStageUIActive = true;
        stageUIControl.ShowUI(null);
    }

    /// <summary>Goes back one level: from a stage to its map, from the maps to the regions, or from the regions to the previous screen.</summary>
    public void Return()
    {
        // Ignore the second tap of a double tap. It would go back two levels.
        if (Clock.UnscaledTime - openedAt < SecondsBetweenTaps) return;
        if (isStageUIActive) LeaveStage().Forget();
        else if (stageChooseUIConrol.IsClickStage())
        {
            openedAt = Clock.UnscaledTime;
            stageChooseUIConrol.DobackAction();
        }
        else MainManager.GetInstance()!.ReturnPrevUI();
    }

    protected override void OnStarted()
    {
        Initialize(null, null);
        returnButton.Clicked = Return;
        stageChooseUIConrol.Initialize(null, null);
        stageChooseUIConrol.BattleSelected = (map, row) => OnMapButtonClick(map, row).Forget();
        stageUIControl.Initialize(null, null);
        stageChooseUIConrol.HideUI(null);
        stageUIControl.HideUI(null);
        HideUI(null);
    }

    /// <summary>Saves the changed teams on the server, then returns from the stage page to the map.</summary>
    async Task LeaveStage()
    {
        User.TeamNetwork.AddModifiedTeams();
        if (!await LoadUI.Cover(() => User.TeamNetwork.SendModifyTeam()) || !isStageUIActive) return;
        isStageUIActive = false;
        openedAt = Clock.UnscaledTime;
        stageUIControl.HideUI(null);
        stageChooseUIConrol.ShowUI(null);
        User.UserNetworkEvent.TeamUpdate.Notify().Forget();
    }
}
