namespace Kelto;

public sealed partial class GameManager
{
    /// <summary>Its object lies below that of the root, so it ends with the run.</summary>
    [Authored] public UserNetwork userNetwork = null!;
}
