/*
 * Combines a TestServer, a World and an initialized UserNetwork, so that a test can send client
 * requests without starting the game. The constructor points NetworkConfig at the server and then
 * builds the components, and Run drives a request inside the World and hands out its result.
 */
namespace Kelto.Tests;

/// <summary>A player who has logged in to a simulated server.</summary>
sealed class Session : IDisposable
{
    readonly TestServer server;

    public Session(Func<string, string, Task<TestServer.Answer>> answer)
    {
        server = new TestServer(answer);
        NetworkConfig.Connect(server.Address, server.Address);
        var hub = new SceneObject("UserNetwork");
        User = hub.Add<UserNetwork>();
        hub.Add<NetworkConfig>();
        User.Initialize();
    }

    public Session(Func<string, string, TestServer.Answer> answer) : this((path, body) => Task.FromResult(answer(path, body)))
    {
    }

    /// <summary>
    /// Property initializers run before the constructor body, so the world exists before the first
    /// SceneObject is created.
    /// </summary>
    public World World { get; } = new();

    public UserNetwork User { get; }

    public T Run<T>(Func<Task<T>> request)
    {
        T result = default!;
        World.Run(async () => result = await request());
        return result;
    }

    public void Dispose()
    {
        server.Dispose();
        World.Dispose();
    }
}
