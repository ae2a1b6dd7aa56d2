namespace Kelto.Networking;

/// <summary>What the server answers to any request.</summary>
public class ResponseData<T>
{
    /// <summary>0 when all went well, else one of <see cref="SBErrorCode"/>.</summary>
    public int error;
    public T? data;

    /// <summary>Goes up with each answer that tells of changes. The client says with each request which one it has got last, so that none is lost with an answer.</summary>
    public int? news;
}
