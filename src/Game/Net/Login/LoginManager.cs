namespace Kelto.LoginScene;

/// <summary>Leads the player from the title into the game.</summary>
[Unbuilt]
public sealed class LoginManager : GameSceneManager<LoginManager>;
