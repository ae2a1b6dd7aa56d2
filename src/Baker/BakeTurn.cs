namespace Baker;

/// <summary>The right to bake. Only one process has it at a time. It ends when it is disposed, or when the process ends.</summary>
sealed class BakeTurn : IDisposable
{
    static readonly TimeSpan reportInterval = TimeSpan.FromSeconds(3), checkInterval = TimeSpan.FromSeconds(0.2);

    readonly IDisposable claim;
    readonly Timer? requestCheck;

    /// <param name="requests">Folder that a waiting command has reserved, see <see cref="DataFolder.Claim"/>.</param>
    BakeTurn(IDisposable claim, string requests, Action? handOver)
    {
        this.claim = claim;
        if (handOver is null) return;
        requestCheck = new Timer(_ =>
        {
            if (DataFolder.Claim(requests) is { } unused) unused.Dispose();
            else handOver();
        }, null, TimeSpan.Zero, checkInterval);
    }

    /// <summary>Waits until no other process bakes.</summary>
    /// <param name="folder">Folder of the cache entries, which all processes share.</param>
    /// <param name="handOver">
    /// Ends this process when a command waits for its turn. Null for a command: it finishes its work, and asks a background process to hand over.
    /// </param>
    /// <param name="report">Called every 3 seconds during the wait.</param>
    /// <exception cref="IOException">The folder cannot be written.</exception>
    public static BakeTurn Wait(string folder, Action? handOver, Action report)
    {
        var requests = Path.Combine(folder, "requests");
        IDisposable? request = null;
        try
        {
            for (var lastReport = DateTime.UtcNow; ; Thread.Sleep(50))
            {
                if (DataFolder.Claim(folder) is { } claim) return new BakeTurn(claim, requests, handOver);
                if (handOver is null) request ??= DataFolder.Claim(requests);
                if (DateTime.UtcNow - lastReport < reportInterval) continue;
                report();
                lastReport = DateTime.UtcNow;
            }
        }
        finally
        {
            request?.Dispose();
        }
    }

    public void Dispose()
    {
        requestCheck?.Dispose();
        claim.Dispose();
    }
}
