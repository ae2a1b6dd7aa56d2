namespace Kelto.Networking;

/// <summary>Finds the sockets for matches and for the chat with everybody.</summary>
public sealed class PvpNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    public Task<PvpConnectionData?> ConnectionToMain(Action<PvpConnectionData>? action = null)
        => Ask("pvp/connectiontopvp", "Client", action, refused: _ => true);

    public Task<string?> ConnectionToGlobalChat(Action<string>? action = null) => Ask("pvp/ConnectionToGlobalChat", "", action, refused: _ => true);
}
