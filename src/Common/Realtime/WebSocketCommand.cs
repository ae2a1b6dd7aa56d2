namespace Kelto.Networking;

/// <summary>A message over a socket.</summary>
public class WebSocketCommand<T>
{
    public int CommandId;

    /// <summary>Number by which a response refers to its request; 0 if no response is expected.</summary>
    public int CallbackId;
    public T? Data;
}
