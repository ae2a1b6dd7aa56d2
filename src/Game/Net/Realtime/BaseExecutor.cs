namespace Kelto.Networking;

/// <summary>Hears of commands that come over a socket, each in a public method that is marked with it, and sends others.</summary>
public abstract class BaseExecutor(UserNetwork hub)
{
    protected readonly UserNetwork userNetwork = hub;

    protected WebSocketManager webSocketManager { get; private set; } = null!;

    public void SetWebSocketManager(WebSocketManager manager) => webSocketManager = manager;
}
