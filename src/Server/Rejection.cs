namespace Server;

/// <summary>Rejects a request with an error code, and optionally with data for the client.</summary>
public sealed class Rejection(SBErrorCode error, object? responseData = null) : Exception($"Rejected with error {error}.")
{
    public SBErrorCode Error => error;

    public object? ResponseData => responseData;
}
