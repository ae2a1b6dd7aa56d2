namespace Kelto.Networking;

/// <summary>Response of the server to any request.</summary>
public class ResponseData<T>
{
    /// <summary>0 for success, otherwise a value of <see cref="SBErrorCode"/>.</summary>
    public int error;
    public T? data;

    /// <summary>
    /// Number of the last state change in this response. The client sends the last number that it has received with each request, so that the server can repeat
    /// changes whose response was lost.
    /// </summary>
    public int? news;
}
