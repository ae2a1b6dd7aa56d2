using System.Net.Http.Headers;

namespace Kelto.Networking;

/// <summary>Sends requests to the game server. Every request ends with a response, which contains an error code after a failure.</summary>
public sealed class NetworkManager
{
    const string kCOOKIE_KEY_ASPDOTNET = "IID";
    const string DeviceKey = "DeviceID";

    const int MaxResponseSize = 1 << 24;

    /// <summary>Time limit for opening a connection. The time limit for the server's answer is <see cref="ResponseTimeout"/>.</summary>
    static readonly TimeSpan connectionTimeout = TimeSpan.FromSeconds(10);

    static readonly HttpClient http = new(new SocketsHttpHandler { UseCookies = false, Proxy = SystemProxy.Instance, ConnectTimeout = connectionTimeout })
    {
        MaxResponseContentBufferSize = MaxResponseSize,
    };

    /// <summary>
    /// Number of the last received response with state changes. The client sends it with every request, so that the server knows which changes have arrived.
    /// Null if the server does not number its responses.
    /// </summary>
    static int? lastResponse;

    static NetworkManager() => Loop.Restarted += static () => lastResponse = null;

    /// <summary>The last request. The result of the task is false if the server has not answered within the time limit.</summary>
    Task<bool> lastRequest = Task.FromResult(true);

    /// <summary>ID by which the server recognizes this device. It is stored in the settings.</summary>
    public static string DeviceID
    {
        get
        {
            // The ID is sent in an HTTP header, which can contain only these characters. If the ID contains others, create a new one.
            if (Settings.GetText(DeviceKey) is { Length: > 0 } deviceID && deviceID.All(character => character is > ' ' and <= '~')) return deviceID;
            Settings.Set(DeviceKey, Guid.NewGuid().ToString());
            Settings.Flush();
            return Settings.GetText(DeviceKey);
        }
    }

    /// <summary>Time limit for the answer to a request, in seconds. It starts when the previous request is done.</summary>
    public double ResponseTimeout { get; set; } = 30;

    /// <summary>Cookies of the session. The realtime connections use them, too.</summary>
    public Dictionary<string, string> cookies { get; } = [];

    /// <summary>True if a developer simulates an expired login.</summary>
    public bool m_GMUnauthorizedError { get; private set; }

    public void SetGmUnauthorizedError() => m_GMUnauthorizedError = true;

    /// <summary>Sends requests one after another, so that an older state never replaces a newer one.</summary>
    public async Task<ResponseData<T>> SendRequest<T>(string url, object? data) where T : class
    {
        var request = new HttpRequestMessage(HttpMethod.Post, url) { Content = new StringContent(WireFormat.Write(data), new MediaTypeHeaderValue("application/json")) };
        request.Headers.Add("DEVICE-ID", DeviceID);
        var (previous, timeout) = (lastRequest, TimeSpan.FromSeconds(ResponseTimeout));
        var isWaiting = !previous.IsCompleted;
        var exchange = MainThread.InBackground(async () =>
        {
            // The server has not answered the previous request within the time limit, and this request was waiting for that answer. Fail now, so that the
            // player does not wait a second time.
            if (!await previous && isWaiting) return (Fail<T>((int)SBErrorCode.NotConnected, "The server has not answered the request before."), null, false);
            using var cancellation = new CancellationTokenSource(timeout);
            var (reply, session) = await Exchange<T>(request, cancellation.Token);
            return (Reply: reply, Session: session, IsAnswered: !cancellation.IsCancellationRequested);
        });
        lastRequest = IsAnswered();
        var (reply, session, _) = await exchange;
        if (session is not null)
        {
            Log.HideSecret(session);
            cookies[kCOOKIE_KEY_ASPDOTNET] = session;
        }
        return reply;

        async Task<bool> IsAnswered() => (await exchange.ConfigureAwait(false)).IsAnswered;
    }

    /// <summary>Waits up to 2 seconds for the last request before the program ends.</summary>
    public void Finish() => lastRequest.Wait(TimeSpan.FromSeconds(2));

    async Task<(ResponseData<T> Reply, string? Session)> Exchange<T>(HttpRequestMessage request, CancellationToken cancellation) where T : class
    {
        try
        {
            if (lastResponse is not null) request.Headers.Add("LAST-NEWS", $"{lastResponse}");
            using var response = await http.SendAsync(request, cancellation);
            var session = FindSession(response.Headers);
            if (!response.IsSuccessStatusCode) return (Fail<T>((int)response.StatusCode, response.ReasonPhrase), session);
            var reply = Read<T>(await response.Content.ReadAsStreamAsync(cancellation));
            lastResponse = reply.news ?? lastResponse;
            return (reply, session);
        }
        catch (Exception exception)
        {
            return (Fail<T>((int)SBErrorCode.NotConnected, exception.Message), null);
        }
    }

    static ResponseData<T> Read<T>(Stream text) where T : class
    {
        try
        {
            var reply = WireFormat.Read<ResponseData<T>>(new StreamReader(text)) ?? new ResponseData<T>();
            // Read all changes before the first one is applied, so that an invalid change rejects the whole response.
            if (reply.data is SnapshotMessage message) message.SnapshotList.ForEach(static change => SnapshotReader.Read(change));
            return reply;
        }
        catch (Exception exception)
        {
            // Log only the type, because the message may contain secrets from the response.
            return Fail<T>((int)SBErrorCode.Internal_Server_Error, exception.GetType().Name);
        }
    }

    static ResponseData<T> Fail<T>(int error, string? message) where T : class
    {
        Log.Warning($"HandleResponse error code: {error} / error message: {message}");
        return new ResponseData<T> { error = error };
    }

    static string? FindSession(HttpResponseHeaders headers)
        => !headers.TryGetValues("Set-Cookie", out var cookies) ? null : cookies
            .Select(cookie => cookie.Split(';')[0].Split('=', 2, StringSplitOptions.TrimEntries))
            .LastOrDefault(pair => pair is [kCOOKIE_KEY_ASPDOTNET, _])?[1];
}
