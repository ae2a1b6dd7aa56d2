using Microsoft.Extensions.Hosting;

namespace Server;

/// <summary>Ends with the game. A server of its own would take the signals that are meant for that, and go on.</summary>
sealed class GuestLifetime : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}
