using Kelto.Networking;
using static Kelto.ShortcutMenuUI;

namespace Kelto.MainScene;

/// <summary>
/// The workshop scene, in which the player pays for random units or accessories (a draw). It contains the list of all draws, and the animation that follows a
/// draw of units.
/// </summary>
public sealed class WorkshopUIControl : UIControl<WorkshopUI>
{
    [Authored] public WorkshopUI workshopUIView = null!;
    [Authored] public ForgingUIControl m_forgingUIControl = null!;
    [Authored] public IsForgingUIControl m_isForgingUIControl = null!;

    /// <summary>True to skip the animation that follows a workshop draw, and to show only the list of new units. For manual tests.</summary>
    public bool m_skipAnimation;

    public UIControl? nowShowUI { get; private set; }

    protected override WorkshopUI View => workshopUIView;

    public static WorkshopUIControl? GetInstance() => Only<WorkshopUIControl>.Instance;

    public async Task Init()
    {
        AudioController.Instance?.SetBeginningBGM(bgm.FirstOrDefault(), AudioOrder.Base);
        await Task.WhenAll(m_isForgingUIControl.InitializeAsync(null, null), m_forgingUIControl.InitializeAsync(null, null));
        Initialize(null, null);
        workshopUIView.SetReturnEvent(static () => ButtonFunctionTools.BackToMain());
    }

    public override void ShowUI(EventArgs? e) => Open(e).Forget();

    /// <summary>Opens the workshop. If the server request fails, the player has already seen the error.</summary>
    /// <param name="e">Selects one of the draws, in which the player pays for random units or accessories; null selects the first one in the list.</param>
    public async Task Open(EventArgs? e)
    {
        ShortcutSceneManager.GetInstance()?.SetButtonState(ButtonType_Bottom.WorkshopButton);
        base.ShowUI(e);
        if (await LoadUI.Cover(() => User.WorkshopNetwork.GetWorkshopData()) is null || IsDestroyed) return;
        nowShowUI?.HideUI(null);
        nowShowUI = null;
        OpenForgingUI(e);
    }

    public void OpenForgingUI(EventArgs? e)
    {
        TutorialControlManager.Instance?.ActionControl.OnWorkshopUIOpen();
        OpenUI(m_forgingUIControl, e);
    }

    public void OpenUI(UIControl uiControl, EventArgs? e)
    {
        if (uiControl == nowShowUI) return;
        nowShowUI?.HideUI(null);
        uiControl.ShowUI(e);
        nowShowUI = uiControl;
    }

    /// <summary>Returns the new units that a server response contains.</summary>
    public static List<Sabrel> GetNewWeaponList(SnapshotMessage msg)
        => [.. msg.SnapshotList.Where(static change => change.SnapshotType == SnapshotType.NewSabrel).Select(static change => change.JObject.ToObject<Sabrel>()!)];

    /// <summary>Plays the animation that follows a workshop draw, then presents the new units.</summary>
    /// <param name="doneAction">Runs after the player has seen all new units.</param>
    public async Task ShowForgingResult(List<Sabrel> sbs, ForgingResult[] results, Action? doneAction)
    {
        if (m_skipAnimation)
        {
            doneAction?.Invoke();
            return;
        }
        await LoadUI.Cover(async () =>
        {
            await Dialogs.PreLoadSpoilSBData([.. sbs], true);
            // The player may have returned to the title screen during the load.
            if (!IsDestroyed) m_isForgingUIControl.OpenGetShowUI(results, () => Dialogs.ShowSpoilUI(doneAction));
        });
    }
}
