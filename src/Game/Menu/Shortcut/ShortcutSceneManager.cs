namespace Kelto;

/// <summary>The menu that goes with the player through all places but the battle.</summary>
public sealed class ShortcutSceneManager : GameSceneManager<ShortcutSceneManager>
{
    [Authored] public ShortcutMenuUIControl m_uiControl = null!;

    public void ToggleSystemMenu() => m_uiControl.ToggleSystemMenu();

    public void SetToggleButtonActive(bool i_active) => m_uiControl.SetToggleButtonActive(i_active);

    /// <summary>Says where the player is, which the menu then does not offer.</summary>
    /// <param name="here">What stands for that in the menu; null where nothing does.</param>
    public void SetButtonState(Enum? here) => m_uiControl.m_uiView.SetButtonState(here);

    public void OpenMailUI() => m_uiControl.OpenMailBox().Forget();

    public void Show() => m_uiControl.ShowUI(null);

    public void Hide() => m_uiControl.HideUI(null);

    /// <summary>Each place comes with a menu of its own.</summary>
    protected override void DoAwake()
    {
        m_uiControl.Initialize(uiCanvasControl, uiCanvasTopControl);
        SetButtonState(GameManager.GetInstance()!.NowButton);
    }
}
