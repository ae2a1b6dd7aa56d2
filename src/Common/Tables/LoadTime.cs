namespace Kelto;

public enum LoadTime
{
    /// <summary>The table is loaded before anything is displayed.</summary>
    Start,
    Login,

    /// <summary>The table is loaded when the player opens the main screen for the first time.</summary>
    MainScene,
}
