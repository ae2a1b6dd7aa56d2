/*
 * Exercises the chat and command channel of a started game server over real web sockets. The first
 * test drives the game's own WebSocketManager inside GameClient.Play: it connects, sends, and
 * pumps DispatchCommand until an answer or a chat line has reached the Listener. The second test
 * uses plain ClientWebSocket objects, to hold connections open in ways the game's client does not.
 * Both need a login first, because the socket is accepted only with the session's cookie.
 */
using System.Net.WebSockets;
using System.Text;

namespace Kelto.Tests;

public class ChannelTests
{
    static CancellationToken Ending => TestContext.Current.CancellationToken;

    [Fact]
    public void ChatReachesTheSenderAndCommandsAreAnswered() => GameClient.Play(async game =>
    {
        await game.Start();
        var socket = new WebSocketManager();
        var listener = new Listener(User);
        socket.Registry(listener);
        Assert.True(await User.Login());
        var address = await User.PvpNetwork.ConnectionToGlobalChat();
        // Connect reports a refused connection as false instead of throwing. The same call
        // succeeds below once SetCookies has handed over the cookies of the login.
        Assert.False(await socket.Connect(address + "/GlobalChat"), "without the session");
        socket.SetCookies(User.NetworkManager.cookies);
        Assert.True(await socket.Connect(address + "/GlobalChat"));

        socket.SendCommand(SBCommand.GlobalChat_Say, "霧好大");
        PVPAttackFallDataMessage? outcome = null;
        var attack = new PVPClickFallMessage { nowCharacterBattleID = 3, fallPosition = new(1, 2, 3) };
        socket.SendCommand<PVPAttackFallDataMessage>(SBCommand.CheckAttackFallData, attack, answer => outcome = answer);
        // The condition has a side effect: it pumps the socket on each poll, and nothing else here
        // does. Without DispatchCommand in it, the answer callback would not be awaited in vain
        // only by luck.
        await game.Until(() =>
        {
            socket.DispatchCommand();
            return outcome is not null;
        });
        // The chat line was sent before the attack request, so it is expected to have been heard
        // by the time that request is answered, and only once.
        Assert.Equal(["霧好大"], listener.Lines);
        Assert.Equal((true, 3, new Vector3(1, 2, 3)), (outcome!.canFall, outcome.nowBattleID, outcome.fallPosition));

        // A message that was still being sent must not appear on the next connection. Of two connections, the later one counts.
        socket.SendCommand(SBCommand.GlobalChat_Say, "霧散了");
        // Nothing is dispatched during this pause, so a line that comes back now stays waiting
        // while the connection is replaced.
        await MainThread.Delay(0.2);
        Assert.False(await socket.Connect("no address"));
        var overtaken = socket.Connect(address + "/GlobalChat");
        Assert.True(await socket.Connect(address + "/GlobalChat"));
        Assert.False(await overtaken);
        socket.SendCommand(SBCommand.GlobalChat_Say, "又起霧了");
        // Waits for a second line. If the abandoned message leaked through, it would take that
        // place and the comparison below would fail.
        await game.Until(() =>
        {
            socket.DispatchCommand();
            return listener.Lines.Count > 1;
        });
        Assert.Equal(["霧好大", "又起霧了"], listener.Lines);
        socket.Close();
        await game.Until(() => !socket.IsConnected);
    });

    [Fact]
    public void SlowOrLostConnectionsDoNotBlockTheChat() => GameClient.Play(async game =>
    {
        await game.Start();
        Assert.True(await User.Login());
        var address = new Uri(await User.PvpNetwork.ConnectionToGlobalChat() + "/GlobalChat");
        var pass = $"IID={User.NetworkManager.cookies["IID"]}";
        // On the thread pool, the continuations of this loop do not depend on the game's own loop.
        await Task.Run(async () =>
        {
            // This socket never receives, so what the server sends to it piles up: 400 lines of
            // 60,000 letters are about 24 MB.
            using var deaf = await Enter();
            using var speaker = await Enter();
            var line = Encoding.UTF8.GetBytes($$"""{"CommandId": {{(int)SBCommand.GlobalChat_Say}}, "Data": "{{new string('a', 60_000)}}"}""");
            var heard = new byte[line.Length + 100];
            for (var count = 0; count < 400; count++)
            {
                // A guest joins in rounds 0, 20, 40 and so on up to 380, 20 in all, and Abort
                // drops it without a closing handshake.
                using var guest = count % 20 == 0 ? await Enter() : null;
                guest?.Abort();
                await speaker.SendAsync(line, WebSocketMessageType.Text, true, Ending);
                // The speaker must hear its own line before it sends the next. A server that
                // waited for the deaf socket would stall here. The text may come in pieces, and
                // only its end matters, so each piece may overwrite the last.
                while (!(await speaker.ReceiveAsync(heard, Ending)).EndOfMessage)
                {
                }
            }
        }, Ending);

        async Task<ClientWebSocket> Enter()
        {
            var socket = new ClientWebSocket();
            socket.Options.SetRequestHeader("Cookie", pass);
            await socket.ConnectAsync(address, Ending);
            return socket;
        }
    });

    public sealed class Listener(UserNetwork hub) : BaseExecutor(hub)
    {
        public List<string> Lines { get; } = [];

        [ExecuteCommand(SBCommand.GlobalChat_PushSay)]
        public void Hear(string line) => Lines.Add(line);
    }
}
