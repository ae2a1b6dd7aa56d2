namespace Kelto.Networking;

/// <summary>What the server answers to any request.</summary>
public class ResponseData<T>
{
    /// <summary>0 when all went well, else one of <see cref="SBErrorCode"/>.</summary>
    public int error;
    public T? data;
}
