using Microsoft.Extensions.Hosting;

namespace Server;

/// <summary>
/// Lets the process of the game decide when the server stops. The default class would handle signals such as SIGTERM itself and keep them from the game.
/// </summary>
sealed class GuestLifetime : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}
