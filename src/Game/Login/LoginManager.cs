/*
 * Waits for the game manager's own setup, then starts the title music and initializes the login
 * controls.
 */
namespace Kelto.LoginScene;

/// <summary>Initializes the title screen when the game has started.</summary>
public sealed class LoginManager : GameSceneManager<LoginManager>
{
    [Authored] public LoginUIControl m_loginUIControl = null!;

    public void HideUI() => m_loginUIControl.HideUI(null);

    protected override void DoAwake() => Init().Forget();

    async Task Init()
    {
        // Destruction also ends the wait, so a scene closed early starts neither music nor
        // controls.
        await MainThread.Until(() => IsDestroyed || GameManager.GetInstance()?.m_hasInit == true);
        if (IsDestroyed) return;
        AudioController.Instance?.PlayBGM(bgm);
        m_loginUIControl.Initialize(uiCanvasControl, null);
    }
}
