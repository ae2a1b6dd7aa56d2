namespace Kelto.Networking;

/// <summary>What goes over a socket.</summary>
public class WebSocketCommand<T>
{
    public int CommandId;

    /// <summary>In an answer the number of the question; 0 when there is nothing to answer.</summary>
    public int CallbackId;
    public T? Data;
}
