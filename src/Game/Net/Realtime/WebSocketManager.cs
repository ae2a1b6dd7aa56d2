using System.Reflection;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Kelto.Networking;

/// <summary>
/// A realtime connection, over which the client and the server can send commands at any time. Received commands are processed once per frame, in their order.
/// </summary>
public sealed class WebSocketManager
{
    readonly Dictionary<int, (BaseExecutor Executor, MethodInfo Method)> commandInfos = [];
    readonly Dictionary<int, Action<JToken?>> callbacks = [];
    Dictionary<string, string> cookies = [];
    SocketConnection? connection;
    int maxCallbackId;

    public bool IsConnected => connection is { IsOpen: true };

    /// <summary>Registers an object whose methods with <see cref="ExecuteCommandAttribute"/> receive commands.</summary>
    public void Registry(BaseExecutor executor)
    {
        executor.SetWebSocketManager(this);
        foreach (var method in executor.GetType().GetMethods())
            if (method.GetCustomAttribute<ExecuteCommandAttribute>() is { } command) commandInfos.Add(command.CommandId, (executor, method));
    }

    /// <summary>Sets the session cookies, by which the server recognizes the player.</summary>
    public void SetCookies(Dictionary<string, string> session) => cookies = new(session);

    public async Task<bool> Connect(string url)
    {
        Close();
        var newConnection = connection = new SocketConnection();
        var isOpen = await newConnection.Open(url, cookies);
        if (connection == newConnection) return isOpen;
        // A newer connection was started while this one was opening, so close this one.
        newConnection.Close();
        return false;
    }

    public void Close() => connection?.Close();

    public void SendCommand(SBCommand command, object? data = null) => Send(command, 0, data);

    /// <param name="callback">Receives the response.</param>
    public void SendCommand<T>(SBCommand command, object? data, Action<T?> callback)
    {
        callbacks.Add(++maxCallbackId, answer => callback(answer is null ? default : answer.ToObject<T>(WireFormat.Reader)));
        Send(command, maxCallbackId, data);
    }

    /// <summary>Processes the messages received since the last call. Commands without a receiver are ignored.</summary>
    public void DispatchCommand()
    {
        for (var (source, count) = (connection, connection?.Received.Count); count > 0 && source == connection; count--)
        {
            try
            {
                var command = WireFormat.Read<WebSocketCommand<JToken>>(new StringReader(source!.Received.Dequeue())) ?? new();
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
        => connection?.Send(Encoding.UTF8.GetBytes(WireFormat.Write(new WebSocketCommand<object> { CommandId = (int)command, CallbackId = callbackId, Data = data })));
}
