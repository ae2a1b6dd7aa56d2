namespace Kelto.Networking;

/// <summary>A message over a socket.</summary>
public class WebSocketCommand<T>
{
    public int CommandId;

    /// <summary>In a response, the number of the request; 0 if no response is expected.</summary>
    public int CallbackId;
    public T? Data;
}
