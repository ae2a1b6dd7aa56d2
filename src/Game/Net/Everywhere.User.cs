namespace Kelto;

public static partial class Everywhere
{
    /// <summary>What the player has, and all that the server does for her.</summary>
    public static UserNetwork User => UserNetwork.GetInstance()!;
}
