namespace Kelto;

/// <summary>The buttons of the shortcut menu, in groups that slide in from the edges of the screen. It also contains the system menu.</summary>
public sealed class ShortcutMenuUI : UIView<ShortcutMenuUIControl>
{
    public const float fadeDuration = 0.2f;
    const float moveDuration = 0.35f;

    static readonly Color m_Btn_enableColor = Color.White, m_Btn_disableColor = new(0.4f, 0.4f, 0.4f);

    /// <summary>Horizontal positions of the hidden groups, in UI units. A group that is not listed appears without moving.</summary>
    static readonly Dictionary<ButtonGroupType, float> closedX = new()
    {
        [ButtonGroupType.Right] = 200, [ButtonGroupType.Bottom] = -1200, [ButtonGroupType.Bottom2] = -250,
    };

    [Authored] public Button m_shortcutToggleButton = null!, m_backgroundButton = null!, m_closeButton = null!;
    [Authored] public SceneObject m_buttonGroup_bottom = null!, m_buttonGroup_right = null!, m_buttonGroup_bottom2 = null!, m_buttonGroup_system = null!;
    [Authored] public ShortcutButton m_mainButton = null!, m_mapFunction = null!, m_teamButton = null!, m_weaponsButton = null!, m_spaButton = null!;
    [Authored] public ShortcutButton m_workshopButton = null!, m_storeButton = null!;
    [Authored] public ShortcutButton m_questButton = null!, m_mailButton = null!, m_systemMenuButton = null!, m_specialOfferButton = null!;
    [Authored] public ShortcutButton m_settingsButton = null!, m_helpButton = null!, m_websiteButton = null!, m_backButton = null!;

    bool m_isBackgroundOn;
    Dictionary<ButtonGroupType, SceneObject> m_buttonGroupDict = [];
    Dictionary<ButtonType_Bottom, ShortcutButton> m_shortButtonDict_Bottom = [];

    /// <summary>Button that leads to the current screen or scene; null if the menu has no such button.</summary>
    Enum? currentButton;

    public enum ButtonGroupType
    {
        Right, Bottom, Bottom2, System,
    }

    public enum ButtonType_Bottom
    {
        MainButton, MapButton, TeamButton, WeaponsButton, SpaButton, WorkshopButton, StoreButton,
    }

    public enum ButtonType_Right
    {
        QuestButton, MailButton, SystemMenuButton,
    }

    public enum ButtonType_Bottom2
    {
        SpecialOffer,
    }

    public override void Initialize(SceneObject? setRootUI, ShortcutMenuUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_buttonGroupDict = new()
        {
            [ButtonGroupType.Right] = m_buttonGroup_right,
            [ButtonGroupType.Bottom] = m_buttonGroup_bottom,
            [ButtonGroupType.Bottom2] = m_buttonGroup_bottom2,
            [ButtonGroupType.System] = m_buttonGroup_system,
        };
        // MainButton is not in this list, because it stays enabled even on the main screen.
        m_shortButtonDict_Bottom = new()
        {
            [ButtonType_Bottom.MapButton] = m_mapFunction,
            [ButtonType_Bottom.TeamButton] = m_teamButton,
            [ButtonType_Bottom.WeaponsButton] = m_weaponsButton,
            [ButtonType_Bottom.SpaButton] = m_spaButton,
            [ButtonType_Bottom.WorkshopButton] = m_workshopButton,
            [ButtonType_Bottom.StoreButton] = m_storeButton,
        };
        m_isBackgroundOn = true;
        HideBackground();
        HideButtonGroups(Enum.GetValues<ButtonGroupType>());
    }

    public bool IsButtonGroupActive(ButtonGroupType i_group) => m_buttonGroupDict[i_group].ActiveSelf;

    public void ShowButtonGroups(params ReadOnlySpan<ButtonGroupType> i_groups)
    {
        foreach (var group in i_groups)
        {
            m_buttonGroupDict[group].ActiveSelf = true;
            m_buttonGroupDict[group].Rect.SlideXTo(0, moveDuration).With(Ease.OutCubic);
        }
    }

    public void HideButtonGroups(params ReadOnlySpan<ButtonGroupType> i_groups)
    {
        foreach (var group in i_groups)
        {
            var rect = m_buttonGroupDict[group].Rect;
            Tweens.Stop(rect);
            rect.AnchoredPosition = rect.AnchoredPosition with { X = closedX.GetValueOrDefault(group) };
            rect.Object.ActiveSelf = false;
        }
    }

    public void SetToggleButtonActive(bool i_active) => m_shortcutToggleButton.Object.ActiveSelf = i_active;

    /// <summary>Covers the screen behind the menu.</summary>
    /// <param name="i_onTap">Runs when the player taps beside the menu; null for no action.</param>
    public void ShowBackground(Action? i_onTap)
    {
        m_backgroundButton.Clicked = i_onTap;
        if (m_isBackgroundOn) return;
        m_isBackgroundOn = true;
        UITools.ShowUIObject(m_backgroundButton.Object, FadeIn: false);
    }

    public void HideBackground()
    {
        if (!m_isBackgroundOn) return;
        m_isBackgroundOn = false;
        UITools.HideUIObject(m_backgroundButton.Object, FadeOut: false);
    }

    /// <summary>Tells the menu which screen or scene is open. The menu then does not offer the button that leads there.</summary>
    /// <param name="currentButton">Button that leads to the current screen or scene; null if the menu has no such button.</param>
    public void SetButtonState(Enum? currentButton) => this.currentButton = currentButton;

    /// <summary>Disables or hides the button that leads to the current screen or scene, and enables all others.</summary>
    public void CheckShouldShowUI()
    {
        foreach (var (type, button) in m_shortButtonDict_Bottom)
        {
            var isHere = type.Equals(currentButton);
            button.button.Interactable = !isHere;
            button.image.Color = isHere ? m_Btn_disableColor : m_Btn_enableColor;
        }
        m_questButton.Object.ActiveSelf = currentButton is not ButtonType_Right.QuestButton;
        m_specialOfferButton.Object.ActiveSelf = currentButton is not ButtonType_Bottom2.SpecialOffer;
    }
}
