using static Kelto.ShortcutMenuUI;

namespace Kelto;

/// <summary>
/// Opens and closes the shortcut menu, which leads to other screens and scenes. The part of this class in <c>Menu/Main</c> connects its buttons.
/// </summary>
public sealed partial class ShortcutMenuUIControl : UIControl
{
    [Authored] public ShortcutMenuUI m_uiView = null!;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        ShowUIObserver.Register(() => m_uiView.Show(true, fadeDuration));
        HideUIObserver.Register(() => m_uiView.Hide(false));
        m_uiView.Initialize(m_uiView.Object, this);

        BindButtons();
        m_uiView.m_closeButton.Clicked = HideSystemMenu;

        var toggle = m_uiView.m_shortcutToggleButton;
        TutorialControlManager.Instance?.AccessControl.InitBlocker(TutorialAccessType.Shortcut, toggle.Object, toggle.Get<Image>()!);
        toggle.Clicked = ToggleShortcutMenu;
    }

    /// <summary>Connects the buttons with their destinations and updates their badges.</summary>
    partial void BindButtons();

    public partial Task OpenMailBox();

    public void SetToggleButtonActive(bool i_active) => m_uiView.SetToggleButtonActive(i_active);

    public void ToggleSystemMenu()
    {
        if (m_uiView.IsButtonGroupActive(ButtonGroupType.Bottom)) HideSystemMenu();
        else ShowSystemMenu();
    }

    /// <summary>Opens the system menu. A tap beside the menu does not close it.</summary>
    public void ShowSystemMenu()
    {
        m_uiView.ShowBackground(null);
        m_uiView.HideButtonGroups(ButtonGroupType.Bottom, ButtonGroupType.Bottom2, ButtonGroupType.Right);
        m_uiView.ShowButtonGroups(ButtonGroupType.System);
    }

    public void HideSystemMenu()
    {
        m_uiView.HideBackground();
        m_uiView.HideButtonGroups(ButtonGroupType.System);
    }

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }

    void ToggleShortcutMenu()
    {
        if (m_uiView.IsButtonGroupActive(ButtonGroupType.Right)) HideShortcutMenu();
        else ShowShortcutMenu();
    }

    void ShowShortcutMenu()
    {
        m_uiView.ShowBackground(HideShortcutMenu);
        m_uiView.CheckShouldShowUI();
        m_uiView.HideButtonGroups(ButtonGroupType.System);
        m_uiView.ShowButtonGroups(ButtonGroupType.Bottom, ButtonGroupType.Bottom2, ButtonGroupType.Right);
    }

    void HideShortcutMenu()
    {
        m_uiView.HideBackground();
        m_uiView.HideButtonGroups(ButtonGroupType.Bottom, ButtonGroupType.Bottom2, ButtonGroupType.Right);
    }
}
