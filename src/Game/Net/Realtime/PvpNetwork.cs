namespace Kelto.Networking;

/// <summary>Requests the addresses of the realtime connections for matches and for the global chat.</summary>
public sealed class PvpNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    public Task<PvpConnectionData?> ConnectionToMain(Action<PvpConnectionData>? action = null)
        => Request("pvp/connectiontopvp", "Client", action, handleError: _ => true);

    public Task<string?> ConnectionToGlobalChat(Action<string>? action = null) => Request("pvp/ConnectionToGlobalChat", "", action, handleError: _ => true);
}
