namespace Kelto;

/// <summary>The scene of the shortcut menu. It is loaded together with each place that has this menu.</summary>
public sealed class ShortcutSceneManager : GameSceneManager<ShortcutSceneManager>
{
    [Authored] public ShortcutMenuUIControl m_uiControl = null!;

    public void ToggleSystemMenu() => m_uiControl.ToggleSystemMenu();

    public void SetToggleButtonActive(bool i_active) => m_uiControl.SetToggleButtonActive(i_active);

    /// <summary>Sets the current place. The menu then does not offer the button of this place.</summary>
    /// <param name="currentButton">Button of the current place; null if the place has no button.</param>
    public void SetButtonState(Enum? currentButton) => m_uiControl.m_uiView.SetButtonState(currentButton);

    public void OpenMailUI() => m_uiControl.OpenMailBox().Forget();

    public void Show() => m_uiControl.ShowUI(null);

    public void Hide() => m_uiControl.HideUI(null);

    /// <summary>Initializes the menu for the current place. The scene of the menu is loaded again for each place.</summary>
    protected override void DoAwake()
    {
        m_uiControl.Initialize(uiCanvasControl, uiCanvasTopControl);
        SetButtonState(GameManager.GetInstance()!.CurrentButton);
    }
}
