using Kelto.Networking;
using static Kelto.ShortcutMenuUI;

namespace Kelto.MainScene;

/// <summary>The workshop: the screen with its draws, and the ceremony in which somebody comes.</summary>
public sealed class WorkshopUIControl : UIControl<WorkshopUI>
{
    [Authored] public WorkshopUI workshopUIView = null!;
    [Authored] public ForgingUIControl m_forgingUIControl = null!;
    [Authored] public IsForgingUIControl m_isForgingUIControl = null!;

    /// <summary>New units are only listed then. For tests by hand.</summary>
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

    /// <summary>Opens with a draw, or with the first. If the workshop does not answer, the player has been told of it.</summary>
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

    /// <summary>The units that a reply adds.</summary>
    public static List<Sabrel> GetNewWeaponList(SnapshotMessage msg)
        => [.. msg.SnapshotList.Where(static change => change.SnapshotType == SnapshotType.NewSabrel).Select(static change => change.JObject.ToObject<Sabrel>()!)];

    /// <summary>Lets the player forge, and shows whoever has heard it.</summary>
    /// <param name="doneAction">Runs when she has seen all of them.</param>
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
            // The player may have gone back to the title meanwhile.
            if (this != null) m_isForgingUIControl.OpenGetShowUI(results, () => Dialogs.ShowSpoilUI(doneAction));
        });
    }
}
