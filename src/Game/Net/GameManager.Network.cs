namespace Kelto;

public sealed partial class GameManager
{
    /// <summary>Its object is a child of the game manager's object, so both are destroyed together.</summary>
    [Authored] public UserNetwork userNetwork = null!;
}
