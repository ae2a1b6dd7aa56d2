namespace Kelto.Networking;

/// <summary>Requests the addresses of the realtime connections for matches and for the global chat.</summary>
public sealed class PvpNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    public Task<PvpConnectionData?> ConnectionToMain(Action<PvpConnectionData>? action = null)
        => Ask("pvp/connectiontopvp", "Client", action, refused: _ => true);

    public Task<string?> ConnectionToGlobalChat(Action<string>? action = null) => Ask("pvp/ConnectionToGlobalChat", "", action, refused: _ => true);
}
