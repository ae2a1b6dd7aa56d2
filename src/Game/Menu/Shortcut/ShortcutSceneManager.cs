namespace Kelto;

/// <summary>The scene of the shortcut menu. It is loaded together with each scene that has this menu.</summary>
public sealed class ShortcutSceneManager : GameSceneManager<ShortcutSceneManager>
{
    [Authored] public ShortcutMenuUIControl m_uiControl = null!;

    public void ToggleSystemMenu() => m_uiControl.ToggleSystemMenu();

    public void SetToggleButtonActive(bool i_active) => m_uiControl.SetToggleButtonActive(i_active);

    /// <summary>Tells the menu which screen or scene is open. The menu then does not offer the button that leads there.</summary>
    /// <param name="currentButton">Button that leads to the current screen or scene; null if the menu has no such button.</param>
    public void SetButtonState(Enum? currentButton) => m_uiControl.m_uiView.SetButtonState(currentButton);

    public void OpenMailUI() => m_uiControl.OpenMailBox().Forget();

    public void Show() => m_uiControl.ShowUI(null);

    public void Hide() => m_uiControl.HideUI(null);

    /// <summary>Initializes the menu. Its scene is loaded again whenever the player enters another scene.</summary>
    protected override void DoAwake()
    {
        m_uiControl.Initialize(uiCanvasControl, uiCanvasTopControl);
        SetButtonState(GameManager.GetInstance()!.CurrentButton);
    }
}
