/*
 * Holds the controls of the window and leaves the decisions to PlayerInfoUIControl_V2, which fills
 * the input fields directly and passes in the button actions. Initialize gives both fields their
 * limits from Player. Show requests the secretary's picture at each opening, so a secretary chosen
 * in the meantime appears.
 */
namespace Kelto.MainScene;

/// <summary>The window with the name, ID, introduction and secretary of the player.</summary>
public sealed class PlayerInfoUI_V2 : UIView<PlayerInfoUIControl_V2>
{
    [Authored] public Text m_playerId = null!;
    [Authored] public InputFieldModifier m_playerNameInputField = null!, m_introductionInputField = null!;
    [Authored] public FullBodyPicture m_secretary = null!;
    [Authored] public Button m_editSecretaryButton = null!, m_closeButton = null!;

    public override void Initialize(SceneObject? setRootUI, PlayerInfoUIControl_V2? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_playerNameInputField.Init(Player.LongestName);
        m_introductionInputField.Init(Player.LongestIntroduction);
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        // The picture loads without being awaited, so the window does not wait for it.
        m_secretary.Show(SystemTools.GetSecretaryCg()).Forget();
    }

    public void SetPlayerId(string i_id) => m_playerId.Value = i_id;

    public void SetCloseButton(Action i_act) => m_closeButton.Clicked = i_act;

    public void SetEditSecretaryButton(Action i_act) => m_editSecretaryButton.Clicked = i_act;
}
