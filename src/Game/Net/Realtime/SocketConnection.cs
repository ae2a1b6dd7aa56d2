using System.Net.WebSockets;
using System.Text;

namespace Kelto.Networking;

/// <summary>One connection from its beginning to its end. What has come in over it is never mixed up with that of the next.</summary>
public sealed class SocketConnection
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(5), openingPatience = TimeSpan.FromSeconds(15);

    readonly ClientWebSocket socket = new();
    readonly CancellationTokenSource end = new();
    Task sending = Task.CompletedTask;

    public bool IsOpen => socket.State == WebSocketState.Open;

    /// <summary>What nobody has looked at yet.</summary>
    public Queue<string> Received { get; } = [];

    public async Task<bool> Open(string url, Dictionary<string, string> cookies)
    {
        socket.Options.Proxy = OutwardProxy.Instance;
        if (cookies.Count > 0) socket.Options.SetRequestHeader("Cookie", string.Join("; ", cookies.Select(cookie => $"{cookie.Key}={cookie.Value}")));
        try
        {
            end.CancelAfter(openingPatience);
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

    /// <summary>Says good-bye, but does not wait for ever for the answer.</summary>
    public void Close()
    {
        if (!IsOpen)
        {
            end.Cancel();
            return;
        }
        Queue(() => socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, end.Token));
        end.CancelAfter(patience);
    }

    public void Send(byte[] frame)
    {
        if (IsOpen) Queue(() => socket.SendAsync(frame, WebSocketMessageType.Binary, endOfMessage: true, end.Token));
    }

    /// <summary>A socket does one thing at a time.</summary>
    void Queue(Func<Task> send)
    {
        sending = Next(sending);

        async Task Next(Task before)
        {
            await before;
            try
            {
                await send();
            }
            catch (Exception exception) when (exception is WebSocketException or OperationCanceledException or ObjectDisposedException)
            {
                // Whoever listens notices, too, that the connection is lost.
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
