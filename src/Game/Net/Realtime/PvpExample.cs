/*
 * Drives two realtime connections with buttons and shows their state and messages as text. Connect
 * and EnterChat each ask PvpNetwork for an address, then open the matching socket, which is
 * reached through UserNetwork. HomeExecutor and these two methods put lines into the queues, and
 * OnUpdate moves them into the text boxes.
 */
using Kelto.Networking;

namespace Kelto;

/// <summary>Test screen for the realtime connections of matches and of the global chat.</summary>
public sealed class PvpExample : Component
{
    [Authored] public Text buttonText = null!, boxText = null!, roomIdText = null!, playerListText = null!, chatBoxText = null!;
    [Authored] public InputField inputMsg = null!, chatInputMsg = null!;

    bool isConnecting, isEntering;

    public Queue<string> incomingMessages { get; } = [];

    public Queue<string> chatIncomingMessages { get; } = [];

    static UserNetwork? User => UserNetwork.GetInstance();

    static WebSocketManager? ws => User?.WebSocketManager;

    static WebSocketManager? chatWs => User?.GlobalChatSocketManager;

    /// <summary>Opens the connection, or closes it if it is open.</summary>
    public void TestButton()
    {
        // IsConnected is still false while a connection opens, so the flag is tested too: a second
        // Connect would close the one that is opening.
        if (ws is { IsConnected: true }) ws.Close();
        else if (!isConnecting) Connect().Forget();
    }

    public void ButtonSendChatMessage() => ws?.SendCommand(SBCommand.ChatSay, inputMsg.Value);

    public void ButtonSendChatMessage2()
    {
        // Without a connection, a press only enters the chat, and the typed text is not sent until
        // a later press.
        if (chatWs is { IsConnected: true }) chatWs.SendCommand(SBCommand.GlobalChat_Say, chatInputMsg.Value);
        else if (!isEntering) EnterChat().Forget();
    }

    public void ButtonExitRoom() => ws?.SendCommand(SBCommand.ChatLeave);

    public void ButtonBattleStart() => ws?.SendCommand(SBCommand.AskBattleStart);

    /// <summary>
    /// Passing a callback gives the command a CallbackId above 0, so DispatchCommand hands the
    /// answer to that callback and not to an executor.
    /// </summary>
    public void ButtonCommand3() => ws?.SendCommand<object>((SBCommand)(-3), new { a = "aaa", b = 2 }, static _ => { });

    public void ButtonCommand4() => ws?.SendCommand<object>((SBCommand)(-4), "aaa", static _ => { });

    public void ButtonCommand5() => ws?.SendCommand((SBCommand)(-5), "aaa");

    public void ButtonCommand6() => ws?.SendCommand((SBCommand)(-6), "aaa");

    protected override void OnStarted()
    {
        (boxText.Value, chatBoxText.Value) = ("PVP Message\n", "Chat Message\n");
        if (User is { AccountNetwork.Account: not null }) EnterChat().Forget();
    }

    protected override void OnUpdate()
    {
        // Without a connection, each update resets the room texts, which erases what RoomExecutor
        // wrote for the last room.
        if (ws is { IsConnected: true }) buttonText.Value = "pvp disconnection";
        else (buttonText.Value, roomIdText.Value, playerListText.Value) = ("pvp connection", "Room Id:", "Player List:");
        // Takes at most one line per queue and update, so five waiting lines need five updates.
        if (incomingMessages.TryDequeue(out var line)) boxText.Value += line + "\n";
        if (chatIncomingMessages.TryDequeue(out var message)) chatBoxText.Value += message + "\n";
    }

    async Task Connect()
    {
        isConnecting = true;
        // The chain stops at the first failure: no user, no address, or a socket that does not
        // open.
        var isOpen = User is { } user && await user.PvpNetwork.ConnectionToMain() is { } data && await Open(user, user.WebSocketManager, data.pvpURL + "/PVP");
        isConnecting = false;
        if (!isOpen) incomingMessages.Enqueue("沒有連上。登入遊戲後再試一次。");
    }

    async Task EnterChat()
    {
        isEntering = true;
        // A chat that is already connected counts as success without a new address request.
        var isOpen = User is { } user && (user.GlobalChatSocketManager.IsConnected
            || await user.PvpNetwork.ConnectionToGlobalChat() is { } address && await Open(user, user.GlobalChatSocketManager, address + "/GlobalChat"));
        isEntering = false;
        chatIncomingMessages.Enqueue(isOpen ? "連上了。" : "沒有連上。登入遊戲後再試一次。");
    }

    static Task<bool> Open(UserNetwork user, WebSocketManager socket, string address)
    {
        // The cookies must be set before Connect, which puts them into the header of the opening
        // request.
        socket.SetCookies(user.NetworkManager.cookies);
        return socket.Connect(address);
    }
}
