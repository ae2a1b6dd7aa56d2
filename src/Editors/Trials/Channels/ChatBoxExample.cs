/*
 * Received chat lines and local notices share one queue, which OnUpdate empties into the log text
 * one entry per frame. The buttons open and close the socket and send commands over it. Connect
 * has to succeed before joining or sending, otherwise Send only queues an error line.
 */
using System.Text;

namespace Kelto.Editors;

/// <summary>A test panel for the server's simple chat, which sends plain lines of text.</summary>
public sealed class ChatBoxExample : Component
{
    const int LongestLog = 8192;

    readonly Queue<string> incomingMessages = [];
    /// <summary>
    /// Reused for each send, so the snid set by joining stays in it when a chat line is sent.
    /// </summary>
    readonly ChatMessage chatMessage = new();
    SocketConnection? ws;
    bool wasOpen;

    [Authored] public InputField chatInput = null!;
    [Authored] public Text chatText = null!;

    static UserNetwork? User => UserNetwork.GetInstance();

    public void ButtonConnectToChatServer() => Connect().Forget();

    public void ButtonJoinChatRoom()
    {
        (chatMessage.command, chatMessage.snid) = (0, User?.AccountNetwork.Account?.PlayerID);
        Send();
    }

    public void ButtonSendChatMessage()
    {
        (chatMessage.command, chatMessage.msg) = (1, chatInput.Value);
        // The typed text stays in the field if there is no connection.
        if (Send()) chatInput.Value = "";
    }

    public void ButtonDisconnect() => ws?.Close();

    protected override void OnStarted() => chatText.Value = "";

    protected override void OnUpdate()
    {
        while (ws?.Received.TryDequeue(out var line) == true) incomingMessages.Enqueue(line);
        // Runs after the received lines are queued, so they appear before the notice. Clearing
        // wasOpen makes the notice appear once per connection.
        if (wasOpen && ws is { IsOpen: false })
        {
            wasOpen = false;
            incomingMessages.Enqueue("Connection close");
        }
        // Shortening comes before appending, so the log can exceed the limit by one entry.
        if (incomingMessages.TryDequeue(out var next)) chatText.Value = Shorten(chatText.Value) + next + "\n";
    }

    protected override void OnDestroyed() => ws?.Close();

    /// <summary>Connects to the chat. The server identifies the player by the session cookies of the login.</summary>
    async Task Connect()
    {
        ws?.Close();
        var own = ws = new SocketConnection();
        var isOpen = User is { } user && await own.Open(user.NetworkConfig.SocketAddress + "/Chat", user.NetworkManager.cookies);
        // Another press during the wait replaces ws, so this outdated connection is closed without
        // a message.
        if (ws != own || IsDestroyed) own.Close();
        else
        {
            wasOpen = isOpen;
            incomingMessages.Enqueue(isOpen ? "Welcome to chat room" : "Error: 連不上聊天伺服器，請先登入遊戲。");
        }
    }

    bool Send()
    {
        if (ws is not { IsOpen: true })
        {
            incomingMessages.Enqueue("Error: 還沒有連線。");
            return false;
        }
        ws.Send(Encoding.UTF8.GetBytes(WireFormat.Write(chatMessage)));
        return true;
    }

    /// <summary>Removes the oldest lines of a log that is longer than <see cref="LongestLog"/> characters.</summary>
    static string Shorten(string log) => log.Length > LongestLog ? log[(log.IndexOf('\n', log.Length - LongestLog) + 1)..] : log;
}
