using static Kelto.ShortcutMenuUI;

namespace Kelto.MainScene;

/// <summary>The way out into the country: regions, maps and stages, and over them the page of a stage.</summary>
public sealed class MapUIControl : UIControl<MapSelectUI>
{
    const float SecondsBetweenTaps = 0.4f;

    [Authored] public MapSelectUI mapSelectUI = null!;

    /// <summary>Lies over everything else here.</summary>
    [Authored] public SceneObject top = null!;
    [Authored] public Button returnButton = null!;
    [Authored] public StageChooseUIControl stageChooseUIConrol = null!;
    [Authored] public StageUIControl stageUIControl = null!;

    /// <summary>The page of a stage is open, or will be when the player comes back.</summary>
    public bool isStageUIActive;

    /// <summary>When what is seen now has come.</summary>
    float shownSince;

    protected override MapSelectUI View => mapSelectUI;

    /// <summary>The stage whose page is open.</summary>
    public StagePreset? StagePreset => isStageUIActive ? stageUIControl.m_stagePreset : null;

    UIControl Shown => isStageUIActive ? stageUIControl : stageChooseUIConrol;

    public static MapUIControl? GetInstance() => Only<MapUIControl>.Instance;

    public AudioClip? GetBGM() => bgm.FirstOrDefault();

    public override void ShowUI(EventArgs? e)
    {
        ShortcutSceneManager.GetInstance()?.SetButtonState(ButtonType_Bottom.MapButton);
        base.ShowUI(e);
        top.ActiveSelf = true;
        shownSince = Clock.UnscaledTime;
        // Whoever asks for a map wants to see it.
        if (e is StageChooseUIEventArgs) isStageUIActive = false;
        Shown.ShowUI(e);
        User.ErrandNetwork.GetErrandData(_ => mapSelectUI.UpdateErrandCompletedMark()).Forget();
    }

    public override void HideUI(Action? completeAction)
    {
        Shown.HideUI(null);
        top.ActiveSelf = false;
        base.HideUI(completeAction);
    }

    /// <summary>Opens the page of a stage.</summary>
    public async Task OnMapButtonClick(int mapID, StagePreset row)
    {
        User.Player.NowStageID = row.ID;
        await LoadUI.Cover(() => stageUIControl.SetStageData(mapID, row));
        if (!IsVisible() || isStageUIActive) return;
        stageChooseUIConrol.HideUI(null);
        isStageUIActive = true;
        stageUIControl.ShowUI(null);
    }

    /// <summary>Goes back from a stage to its map, from there to the regions, and from these to where the player came from.</summary>
    public void Return()
    {
        // The second half of a double tap must not lead further back.
        if (Clock.UnscaledTime - shownSince < SecondsBetweenTaps) return;
        if (isStageUIActive) LeaveStage().Forget();
        else if (stageChooseUIConrol.IsClickStage())
        {
            shownSince = Clock.UnscaledTime;
            stageChooseUIConrol.DobackAction();
        }
        else MainManager.GetInstance()!.ReturnPrevUI();
    }

    protected override void OnStarted()
    {
        Initialize(null, null);
        returnButton.Clicked = Return;
        stageChooseUIConrol.Initialize(null, null);
        stageChooseUIConrol.Chosen = (map, row) => OnMapButtonClick(map, row).Forget();
        stageUIControl.Initialize(null, null);
        stageChooseUIConrol.HideUI(null);
        stageUIControl.HideUI(null);
        HideUI(null);
    }

    /// <summary>What was changed about the teams is kept first.</summary>
    async Task LeaveStage()
    {
        User.TeamNetwork.AddModifiedTeams();
        if (!await LoadUI.Cover(() => User.TeamNetwork.SendModifyTeam()) || !isStageUIActive) return;
        isStageUIActive = false;
        shownSince = Clock.UnscaledTime;
        stageUIControl.HideUI(null);
        stageChooseUIConrol.ShowUI(null);
        User.UserNetworkEvent.TeamUpdate.Notify().Forget();
    }
}
