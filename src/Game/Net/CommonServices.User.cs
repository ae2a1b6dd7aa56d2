namespace Kelto;

public static partial class CommonServices
{
    /// <summary>Data of the player, and all requests to the server.</summary>
    public static UserNetwork User => UserNetwork.GetInstance()!;
}
