using Kelto.Networking;
using Server;

namespace Kelto.Tests;

/// <summary>Base class for tests with their own server and a new player who has logged in.</summary>
public abstract class PlayerOnServer : IAsyncLifetime
{
    readonly string folder = Directory.CreateTempSubdirectory("server").FullName;
    GameServer server = null!;

    protected Uri Server => server.Address;

    private protected ServerClient Client { get; private set; } = null!;

    protected ServerClock Clock { get; } = new(new DateTime(2030, 5, 14, 12, 0, 0));

    /// <summary>Login response of the new player.</summary>
    protected LoginResponseMessage LoginResponse { get; private set; } = null!;

    protected virtual Operations Operations => Operations.All;

    public async ValueTask InitializeAsync()
    {
        server = await GameServer.Start(Operations, folder, Content.FindShippedFolder(), Clock);
        Client = new ServerClient(server.Address);
        LoginResponse = await Client.LogIn();
    }

    public async ValueTask DisposeAsync()
    {
        Client.Dispose();
        await server.DisposeAsync();
        Directory.Delete(folder, recursive: true);
    }
}
