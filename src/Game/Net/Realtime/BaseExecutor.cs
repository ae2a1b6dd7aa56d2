namespace Kelto.Networking;

/// <summary>
/// Base class for objects that receive commands over a realtime connection. Each command has a public method with <see cref="ExecuteCommandAttribute"/>.
/// </summary>
public abstract class BaseExecutor(UserNetwork hub)
{
    protected readonly UserNetwork userNetwork = hub;

    protected WebSocketManager webSocketManager { get; private set; } = null!;

    public void SetWebSocketManager(WebSocketManager manager) => webSocketManager = manager;
}
