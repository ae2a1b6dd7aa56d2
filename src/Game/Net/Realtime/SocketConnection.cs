using System.Net.WebSockets;
using System.Text;

namespace Kelto.Networking;

/// <summary>A single realtime connection. Each new connection has its own object, so that it never receives messages of an earlier one.</summary>
public sealed class SocketConnection
{
    static readonly TimeSpan closeTimeout = TimeSpan.FromSeconds(5), openTimeout = TimeSpan.FromSeconds(15);

    readonly ClientWebSocket socket = new();
    readonly CancellationTokenSource end = new();
    Task sending = Task.CompletedTask;

    public bool IsOpen => socket.State == WebSocketState.Open;

    /// <summary>Received messages that are not processed yet.</summary>
    public Queue<string> Received { get; } = [];

    public async Task<bool> Open(string url, Dictionary<string, string> cookies)
    {
        socket.Options.Proxy = SystemProxy.Instance;
        if (cookies.Count > 0) socket.Options.SetRequestHeader("Cookie", string.Join("; ", cookies.Select(cookie => $"{cookie.Key}={cookie.Value}")));
        try
        {
            end.CancelAfter(openTimeout);
            await socket.ConnectAsync(new Uri(url), end.Token);
            end.CancelAfter(Timeout.InfiniteTimeSpan);
        }
        catch (Exception exception) when (exception is WebSocketException or OperationCanceledException or UriFormatException or ArgumentException)
        {
            Log.Warning($"No connection to {url}: {exception.Message}");
            socket.Dispose();
            return false;
        }
        Listen().Forget();
        return IsOpen;
    }

    /// <summary>Closes the connection. Waits up to <see cref="closeTimeout"/> for the server's answer.</summary>
    public void Close()
    {
        if (!IsOpen)
        {
            end.Cancel();
            return;
        }
        Queue(() => socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, end.Token));
        end.CancelAfter(closeTimeout);
    }

    public void Send(byte[] frame)
    {
        if (IsOpen) Queue(() => socket.SendAsync(frame, WebSocketMessageType.Binary, endOfMessage: true, end.Token));
    }

    /// <summary>Starts a send operation when the previous one has ended, because a socket allows only one at a time.</summary>
    void Queue(Func<Task> send)
    {
        sending = Next(sending);

        async Task Next(Task previous)
        {
            await previous;
            try
            {
                await send();
            }
            catch (Exception exception) when (exception is WebSocketException or OperationCanceledException or ObjectDisposedException)
            {
                // Ignore the error: the connection is lost, and the Listen method detects and logs this.
            }
        }
    }

    async Task Listen()
    {
        var part = new byte[1 << 14];
        using var frame = new MemoryStream();
        try
        {
            while (await socket.ReceiveAsync(part, end.Token) is { MessageType: not WebSocketMessageType.Close } received)
            {
                frame.Write(part, 0, received.Count);
                if (!received.EndOfMessage) continue;
                Received.Enqueue(Encoding.UTF8.GetString(frame.ToArray()));
                frame.SetLength(0);
            }
            if (socket.State == WebSocketState.CloseReceived) await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, end.Token);
        }
        catch (Exception exception) when (exception is WebSocketException or OperationCanceledException)
        {
            Log.Warning("The connection is lost.");
        }
        socket.Dispose();
    }
}
