using System.Net.WebSockets;
using System.Reflection;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Kelto.Networking;

/// <summary>A lasting connection over which both sides speak whenever they like. What comes in is heard once a frame, in its order.</summary>
public sealed class WebSocketManager
{
    readonly Dictionary<int, (BaseExecutor Executor, MethodInfo Method)> commandInfos = [];
    readonly Dictionary<int, Action<JToken?>> callbacks = [];
    readonly Queue<string> commandQuere = [];
    Dictionary<string, string> cookies = [];
    ClientWebSocket? ws;
    Task sending = Task.CompletedTask;
    int maxCallbackId;

    public bool IsConnected => ws?.State == WebSocketState.Open;

    /// <summary>Lets an executor hear of the commands that its methods are marked with.</summary>
    public void Registry(BaseExecutor executor)
    {
        executor.SetWebSocketManager(this);
        foreach (var method in executor.GetType().GetMethods())
            if (method.GetCustomAttribute<ExecuteCommandAttribute>() is { } command) commandInfos.Add(command.CommandId, (executor, method));
    }

    /// <summary>By them the server knows whose connection it is.</summary>
    public void SetCookies(Dictionary<string, string> session) => cookies = new(session);

    public async Task<bool> Connect(string url)
    {
        Close();
        var socket = ws = new ClientWebSocket();
        if (cookies.Count > 0) socket.Options.SetRequestHeader("Cookie", string.Join("; ", cookies.Select(cookie => $"{cookie.Key}={cookie.Value}")));
        try
        {
            await socket.ConnectAsync(new Uri(url), default);
        }
        catch (WebSocketException exception)
        {
            Log.Warning($"No connection to {url}: {exception.Message}");
        }
        // Another one may have been wanted meanwhile.
        if (ws != socket || !IsConnected) return false;
        Listen(socket).Forget();
        return true;
    }

    public void Close()
    {
        if (IsConnected) Queue(socket => socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default));
        ws = null;
    }

    public void SendCommand(SBCommand command, object? data = null) => Send(command, 0, data);

    /// <param name="callback">Hears the answer.</param>
    public void SendCommand<T>(SBCommand command, object? data, Action<T?> callback)
    {
        callbacks.Add(++maxCallbackId, answer => callback(answer is null ? default : answer.ToObject<T>(WireFormat.Reader)));
        Send(command, maxCallbackId, data);
    }

    /// <summary>Hands out what has come in since the last time. What nobody waits for is dropped.</summary>
    public void DispatchCommand()
    {
        for (var count = commandQuere.Count; count > 0; count--)
        {
            try
            {
                var command = WireFormat.Read<WebSocketCommand<JToken>>(new StringReader(commandQuere.Dequeue())) ?? new();
                if (command.CallbackId == 0) InvokeCommand(command.CommandId, command.Data);
                else if (callbacks.Remove(command.CallbackId, out var callback)) callback(command.Data);
            }
            catch (Exception exception)
            {
                Log.Error(exception);
            }
        }
    }

    void InvokeCommand(int id, JToken? data)
    {
        if (!commandInfos.TryGetValue(id, out var info)) return;
        var argument = data?.ToObject(info.Method.GetParameters()[0].ParameterType, WireFormat.Reader);
        info.Method.Invoke(info.Executor, [argument]);
    }

    void Send(SBCommand command, int callbackId, object? data)
    {
        var frame = Encoding.UTF8.GetBytes(WireFormat.Write(new WebSocketCommand<object> { CommandId = (int)command, CallbackId = callbackId, Data = data }));
        if (IsConnected) Queue(socket => socket.SendAsync(frame, WebSocketMessageType.Binary, endOfMessage: true, default));
    }

    /// <summary>A socket does one thing at a time.</summary>
    void Queue(Func<ClientWebSocket, Task> send)
    {
        sending = Next(sending, ws!);

        async Task Next(Task before, ClientWebSocket socket)
        {
            await before;
            try
            {
                await send(socket);
            }
            catch (Exception exception) when (exception is WebSocketException or OperationCanceledException or ObjectDisposedException)
            {
                // Whoever listens notices, too, that the connection is lost.
            }
        }
    }

    async Task Listen(ClientWebSocket socket)
    {
        var part = new byte[1 << 14];
        using var frame = new MemoryStream();
        try
        {
            while (await socket.ReceiveAsync(part, default) is { MessageType: not WebSocketMessageType.Close } received)
            {
                frame.Write(part, 0, received.Count);
                if (!received.EndOfMessage) continue;
                commandQuere.Enqueue(Encoding.UTF8.GetString(frame.ToArray()));
                frame.SetLength(0);
            }
        }
        catch (WebSocketException)
        {
            Log.Warning("The connection is lost.");
        }
        if (ws == socket) Close();
    }
}
