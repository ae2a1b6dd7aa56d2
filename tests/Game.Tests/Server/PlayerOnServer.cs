using Kelto.Networking;
using Server;

namespace Kelto.Tests;

/// <summary>A server of one's own, on which a new player has just logged in. Whoever tests it asks in her name.</summary>
public abstract class PlayerOnServer : IAsyncLifetime
{
    readonly string folder = Directory.CreateTempSubdirectory("server").FullName;
    GameServer server = null!;

    protected Uri Server => server.Address;

    private protected ServerClient Client { get; private set; } = null!;

    protected ServerClock Clock { get; } = new(new DateTime(2030, 5, 14, 12, 0, 0));

    /// <summary>What she had when she logged in.</summary>
    protected LoginResponseMessage Own { get; private set; } = null!;

    protected virtual Operations Operations => Operations.All;

    public async ValueTask InitializeAsync()
    {
        server = await GameServer.Start(Operations, folder, Content.FindShippedFolder(), Clock);
        Client = new ServerClient(server.Address);
        Own = await Client.LogIn();
    }

    public async ValueTask DisposeAsync()
    {
        Client.Dispose();
        await server.DisposeAsync();
        Directory.Delete(folder, recursive: true);
    }
}
