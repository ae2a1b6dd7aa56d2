/*
 * Tests WebSocketManager against an HttpListener on the loopback address. The local function Serve
 * plays the server and runs beside the client code, which the World drives. The test connects,
 * sends two commands with callbacks, and calls DispatchCommand until both answers are in and the
 * connection is gone. Only then does it compare answers, received lines, cookie and errors.
 */
using System.Net;
using System.Net.WebSockets;
using System.Text;

namespace Kelto.Tests;

public class SocketTests
{
    /// <summary>The server sends a greeting, repeats what it receives, sends an invalid message in between, and then closes the connection.</summary>
    [Fact]
    public void ClientAndServerExchangeSocketMessages()
    {
        using var world = new World();
        using var server = new HttpListener();
        var address = $"127.0.0.1:{FindPort()}/PVP/";
        server.Prefixes.Add($"http://{address}");
        server.Start();
        string? cookie = null;
        var serverTask = Serve();
        var user = new UserNetwork();
        var executor = new Listener(user);
        var socket = new WebSocketManager();
        socket.Registry(executor);
        socket.SetCookies(new() { ["IID"] = "a=b" });

        world.Run(async () => Assert.True(await socket.Connect($"ws://{address}")));
        List<string?> answers = [];
        socket.SendCommand<PVPClickFallMessage>(SBCommand.CheckAttackFallData, new PVPClickFallMessage { fallPosition = new(1, 2, 3), clickEnemyBattleID = [4] },
            answer => answers.Add($"{answer!.fallPosition} {answer.clickEnemyBattleID[0]}"));
        socket.SendCommand<string>(SBCommand.ChatSay, "你好", answers.Add);
        // Messages are dispatched on each pass until both conditions hold. The answers prove the
        // echo, and the lost connection proves that the client noticed the end.
        world.Run(() => MainThread.Until(() =>
        {
            socket.DispatchCommand();
            return answers.Count == 2 && !socket.IsConnected;
        }));
        Assert.Equal([$"{new Vector3(1, 2, 3)} 4", "你好"], answers);
        Assert.Equal(["早安"], executor.Lines);
        Assert.Equal("IID=a=b", cookie);
        // Four frames precede the echoes, but exactly one error may be reported. The others must
        // pass without one.
        Assert.Single(world.TakeErrors());
        // Sending after the connection is gone must not throw.
        socket.SendCommand(SBCommand.ChatSay, "?");
        // Waiting for the task brings an exception from Serve into the test.
        world.Run(() => serverTask);

        async Task Serve()
        {
            var request = await server.GetContextAsync().ConfigureAwait(false);
            cookie = request.Request.Headers["Cookie"];
            using var client = (await request.AcceptWebSocketAsync(null).ConfigureAwait(false)).WebSocket;
            foreach (var frame in (string[])["""{"CommandId": 2, "Data": "早安"}""", "{", """{"CommandId": 7}""", """{"CommandId": 2, "CallbackId": 99, "Data": "?"}"""])
                await client.SendAsync(Encoding.UTF8.GetBytes(frame), WebSocketMessageType.Text, true, default).ConfigureAwait(false);
            var buffer = new byte[1000];
            // One round for each of the two commands sent above. Each is returned unchanged, but
            // as a binary message, so the client must accept both message types.
            for (var i = 0; i < 2; i++)
            {
                var received = await client.ReceiveAsync(buffer, default).ConfigureAwait(false);
                await client.SendAsync(buffer.AsMemory(0, received.Count), WebSocketMessageType.Binary, true, default).ConfigureAwait(false);
            }
            // Drops the connection without a closing handshake.
            client.Abort();
        }
    }

    /// <summary>
    /// Port 0 makes the system choose a free port, which the prefix of HttpListener needs as a
    /// number. The listener is released on return so that the port can be used.
    /// </summary>
    static int FindPort()
    {
        using var listener = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    public sealed class Listener(UserNetwork hub) : BaseExecutor(hub)
    {
        public List<string> Lines { get; } = [];

        [ExecuteCommand(SBCommand.ChatDisplay)]
        public void Hear(string line) => Lines.Add(line);
    }
}
