namespace Kelto.MainScene;

/// <summary>The frame round the screens of the workshop.</summary>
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

    public void ShowLeftSideUI() => SetWays(isShown: true);

    /// <summary>Takes away all ways that lead out of the workshop.</summary>
    public void HideLeftSideUI() => SetWays(isShown: false);

    void SetWays(bool isShown)
    {
        TopLeftUI.ActiveSelf = isShown;
        ShortcutSceneManager.GetInstance()?.SetToggleButtonActive(isShown);
    }
}
