/*
 * Runs the login under the loading cover, then opens the main scene.
 */
namespace Kelto.LoginScene;

/// <summary>Leads the player from the title into the game.</summary>
[Unbuilt]
public sealed class LoginManager : GameSceneManager<LoginManager>
{
    public void StartLogin()
    {
        // Does nothing until the game manager exists and is initialised.
        if (GameManager.GetInstance() is { m_hasInit: true, userNetwork: var user }) LoadUI.Cover(() => Login(user)).Forget();
    }

    static async Task Login(UserNetwork user)
    {
        // Must finish before the login request starts.
        await PresetBatches.LoadAtLogin();
        await user.Login(static () => SystemTools.LoadMainSceneFirstTime(null, i_checkJustEnteredUIState: true));
    }
}
