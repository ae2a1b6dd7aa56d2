namespace Kelto;

public enum LoadTime
{
    /// <summary>Before anything is shown.</summary>
    Start,
    Login,

    /// <summary>When the player first comes to the main screen.</summary>
    MainScene,
}
