/*
 * Handles the look of the title screen: the pulsing text, the background and the fold-out button
 * group. Initialize must run before the group is toggled, because it records where the buttons
 * belong. The other buttons get their click handlers from LoginUIControl.
 */
namespace Kelto.LoginScene;

/// <summary>The title screen with its buttons and panels.</summary>
public sealed class LoginUI : UIView<LoginUIControl>
{
    const float ToggleSeconds = 0.5f;

    [Authored] public SceneObject m_bg = null!;

    /// <summary>The animated parts of the background.</summary>
    [Authored] public SceneObject m_spine = null!;

    /// <summary>The pulsing text that asks the player to tap.</summary>
    [Authored] public Group m_loginImage = null!;
    [Authored] public Button m_loginButton = null!, m_openButtonGroup = null!, m_clearDataButton = null!, m_accountButton = null!, m_movieButton = null!;
    [Authored] public Group m_closeImage = null!, m_buttonGroup = null!;
    [Authored] public Text m_idText = null!, m_versionText = null!;
    [Authored] public UserTermUI m_userTermUI = null!;
    [Authored] public ContinueAccountUI m_continueAccountUI = null!;
    [Authored] public ContinuationCodeInputBox m_continuationCodeInputBox = null!;

    bool m_isButtonGroupOpen;
    /// <summary>
    /// Holds the X of each button in the open group. Closing moves them to 0, so these values
    /// cannot be read back from the buttons later.
    /// </summary>
    Dictionary<Transform, float> openPositions = [];

    public override void Initialize(SceneObject? setRootUI, LoginUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_loginImage.FadeTo(0.5f, 2).With(Ease.InCubic).Repeat(backAndForth: true);
        m_openButtonGroup.Clicked = ToggleButtonGroup;
        openPositions = m_buttonGroup.Transform.Children.ToDictionary(button => button, button => button.LocalPosition.X);
        Show(false);
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        UITools.ShowUIObject(m_bg, FadeIn);
        // Switched at once, while m_bg goes through UITools with the fade flag.
        m_spine.ActiveSelf = true;
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        base.Hide(FadeOut, duration, completeAction);
        UITools.HideUIObject(m_bg, FadeOut);
        m_spine.ActiveSelf = false;
    }

    void ToggleButtonGroup()
    {
        AudioController.Instance?.PlayButtonClickSE();
        var isOpen = m_isButtonGroupOpen = !m_isButtonGroupOpen;
        // Active in both directions, since a closing group must stay visible until its fade ends.
        // The callback then applies the final state.
        m_buttonGroup.Object.ActiveSelf = true;
        // Set before the fade, so buttons that are fading out no longer react.
        m_buttonGroup.Interactable = isOpen;
        Tweens.Stop(m_buttonGroup);
        m_buttonGroup.FadeTo(isOpen ? 1 : 0, ToggleSeconds).Then(() => m_buttonGroup.Object.ActiveSelf = isOpen);
        // A button recorded at X 120 slides to 120 on opening and to 0 on closing.
        foreach (var (button, openX) in openPositions) button.MoveXTo(isOpen ? openX : 0, ToggleSeconds);
        m_closeImage.FadeTo(isOpen ? 1 : 0, ToggleSeconds);
        m_openButtonGroup.Transform.TurnTo(Angles.AroundAxis(Vector3.UnitZ, isOpen ? 0 : 180), ToggleSeconds);
    }
}
