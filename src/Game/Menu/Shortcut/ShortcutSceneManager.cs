using static Kelto.ShortcutMenuUI;

namespace Kelto;

/// <summary>The menu that goes with the player through all places but the battle.</summary>
public sealed class ShortcutSceneManager : GameSceneManager<ShortcutSceneManager>
{
    [Authored] public ShortcutMenuUIControl m_uiControl = null!;

    public void ToggleSystemMenu() => m_uiControl.ToggleSystemMenu();

    public void SetToggleButtonActive(bool i_active) => m_uiControl.SetToggleButtonActive(i_active);

    /// <summary>Says where the player is, which the menu then does not offer.</summary>
    public void SetButtonState(ButtonType_Bottom a_buttonType_Bottom, ButtonType_Right a_buttonType_Right, ButtonType_Bottom2 a_buttonType_Bottom2)
        => m_uiControl.SetButtonState(a_buttonType_Bottom, a_buttonType_Right, a_buttonType_Bottom2);

    public void OpenMailUI() => m_uiControl.OpenMailBox().Forget();

    public void Show() => m_uiControl.ShowUI(null);

    public void Hide() => m_uiControl.HideUI(null);

    /// <summary>Each place comes with a menu of its own.</summary>
    protected override void DoAwake()
    {
        m_uiControl.Initialize(uiCanvasControl, uiCanvasTopControl);
        var here = GameManager.GetInstance()!.NowButton;
        SetButtonState(here as ButtonType_Bottom? ?? ButtonType_Bottom.None, here as ButtonType_Right? ?? ButtonType_Right.None, here as ButtonType_Bottom2? ?? ButtonType_Bottom2.None);
    }
}
