namespace Kelto.Networking;

/// <summary>
/// For what begins anew with the day: as nobody has asked for it, nobody is told of a failure, and it is tried again until it works. A device that
/// has slept finds its network a little later.
/// </summary>
public static class Patiently
{
    const float SecondsBetweenTries = 5;

    /// <param name="owner">The tries end with it.</param>
    /// <param name="ask">Gets what deals with failures, and tells whether it has worked.</param>
    /// <returns>False where the owner is gone.</returns>
    public static async Task<bool> Ask(Component owner, Func<Func<SBErrorCode, bool>, Task<bool>> ask)
    {
        while (owner != null)
        {
            if (await ask(static _ => true)) return owner != null;
            await MainThread.Delay(SecondsBetweenTries);
        }
        return false;
    }
}
