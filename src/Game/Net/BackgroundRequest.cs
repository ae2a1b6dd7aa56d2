namespace Kelto.Networking;

/// <summary>Repeats a background request every 5 seconds until it succeeds, for example when a new day begins. The player sees no error.</summary>
public static class BackgroundRequest
{
    const float SecondsBetweenAttempts = 5;

    /// <param name="owner">Component that needs the result. When it is destroyed, the attempts end.</param>
    /// <param name="sendRequest">Sends the request with the given error handler. Returns whether it has succeeded.</param>
    /// <returns>False if the owner was destroyed.</returns>
    public static async Task<bool> Retry(Component owner, Func<Func<SBErrorCode, bool>, Task<bool>> sendRequest)
    {
        while (owner.Exists())
        {
            if (await sendRequest(static _ => true)) return owner.Exists();
            await MainThread.Delay(SecondsBetweenAttempts);
        }
        return false;
    }
}
