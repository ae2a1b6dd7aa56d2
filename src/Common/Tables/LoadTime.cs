namespace Kelto;

public enum LoadTime
{
    /// <summary>Before anything is displayed.</summary>
    Start,
    Login,

    /// <summary>When the player opens the main screen for the first time.</summary>
    MainScene,
}
