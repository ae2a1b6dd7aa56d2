namespace Kelto.Networking;

/// <summary>Response of the server to any request.</summary>
public class ResponseData<T>
{
    /// <summary>0 for success, otherwise a value of <see cref="SBErrorCode"/>.</summary>
    public int error;
    public T? data;

    /// <summary>
    /// Number of this response if it contains state changes; null if it contains none. With each request, the client sends the last number that it has
    /// received. So the server can repeat changes whose response was lost.
    /// </summary>
    public int? news;
}
