namespace Kelto;

public sealed partial class GameManager
{
    /// <summary>
    /// The player's data and the requests to the server. This component is on a child object of the game manager, so both are destroyed together.
    /// </summary>
    [Authored] public UserNetwork userNetwork = null!;
}
