namespace Kelto.MainScene;

/// <summary>Frame around the workshop's screens, with the return button.</summary>
public sealed class WorkshopUI : UIView<WorkshopUIControl>
{
    [Authored] public SceneObject TopLeftUI = null!;
    [Authored] public Button TitleReturnBtn = null!;

    public override void Initialize(SceneObject? setRootUI, WorkshopUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        Hide(false);
    }

    public void SetReturnEvent(Action i_act) => TitleReturnBtn.Clicked = i_act;

    public void ShowLeftSideUI() => SetNavigationVisible(isShown: true);

    /// <summary>Hides the return button and the shortcut menu, so that the player cannot leave the workshop.</summary>
    public void HideLeftSideUI() => SetNavigationVisible(isShown: false);

    void SetNavigationVisible(bool isShown)
    {
        TopLeftUI.ActiveSelf = isShown;
        ShortcutSceneManager.GetInstance()?.SetToggleButtonActive(isShown);
    }
}
