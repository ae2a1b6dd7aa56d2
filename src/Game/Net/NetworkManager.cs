using System.Net.Http.Headers;

namespace Kelto.Networking;

/// <summary>Carries requests to the game server and its answers back. There always is an answer, if only that there was none.</summary>
public sealed class NetworkManager
{
    const string kCOOKIE_KEY_ASPDOTNET = "IID";
    const string DeviceKey = "DeviceID";

    const int LargestReply = 1 << 24;

    /// <summary>A server that cannot be reached by then is not there. Some that can be take longer to answer.</summary>
    static readonly TimeSpan longestWay = TimeSpan.FromSeconds(10);

    static readonly HttpClient http = new(new SocketsHttpHandler { UseCookies = false, Proxy = OutwardProxy.Instance, ConnectTimeout = longestWay })
    {
        MaxResponseContentBufferSize = LargestReply,
    };

    /// <summary>The last answer with news that has arrived, if the server counts them. At the title, too, it wants to know.</summary>
    static int? news;

    static NetworkManager() => Loop.Restarted += static () => news = null;

    /// <summary>The last request. Its result is false if the server has accepted it, but not answered in time.</summary>
    Task<bool> last = Task.FromResult(true);

    /// <summary>By this the server tells devices apart. It stays the same as long as the settings are kept.</summary>
    public static string DeviceID
    {
        get
        {
            // Others than letters would not get through to the server.
            if (Settings.GetText(DeviceKey) is { Length: > 0 } known && known.All(letter => letter is > ' ' and <= '~')) return known;
            Settings.Set(DeviceKey, Guid.NewGuid().ToString());
            Settings.Flush();
            return Settings.GetText(DeviceKey);
        }
    }

    /// <summary>Time limit for the answer to a request, in seconds. It starts when the previous request is done.</summary>
    public double Patience { get; set; } = 30;

    /// <summary>The session, which the sockets take over.</summary>
    public Dictionary<string, string> cookies { get; } = [];

    /// <summary>Whether to act as if the server no longer knew the player.</summary>
    public bool m_GMUnauthorizedError { get; private set; }

    public void SetGmUnauthorizedError() => m_GMUnauthorizedError = true;

    /// <summary>Sends requests one after another, so that an older state never replaces a newer one.</summary>
    public async Task<ResponseData<T>> SendRequest<T>(string url, object? data) where T : class
    {
        var request = new HttpRequestMessage(HttpMethod.Post, url) { Content = new StringContent(WireFormat.Write(data), new MediaTypeHeaderValue("application/json")) };
        request.Headers.Add("DEVICE-ID", DeviceID);
        var (before, patience) = (last, TimeSpan.FromSeconds(Patience));
        var isWaiting = !before.IsCompleted;
        var exchange = Task.Run(async () =>
        {
            // The player has already waited for a server that does not answer. Another wait would only double the delay.
            if (!await before && isWaiting) return (Fail<T>((int)SBErrorCode.NotConnected, "The server has not answered the request before."), null, false);
            using var end = new CancellationTokenSource(patience);
            var (reply, session) = await Exchange<T>(request, end.Token);
            return (Reply: reply, Session: session, IsAnswered: !end.IsCancellationRequested);
        });
        last = IsAnswered();
        var (reply, session, _) = await exchange;
        if (session is not null)
        {
            Log.KeepSecret(session);
            cookies[kCOOKIE_KEY_ASPDOTNET] = session;
        }
        return reply;

        async Task<bool> IsAnswered() => (await exchange.ConfigureAwait(false)).IsAnswered;
    }

    /// <summary>Gives what was sent last a moment to arrive, before the program ends.</summary>
    public void Finish() => last.Wait(TimeSpan.FromSeconds(2));

    async Task<(ResponseData<T> Reply, string? Session)> Exchange<T>(HttpRequestMessage request, CancellationToken end) where T : class
    {
        try
        {
            if (news is not null) request.Headers.Add("LAST-NEWS", $"{news}");
            using var response = await http.SendAsync(request, end);
            var session = FindSession(response.Headers);
            if (!response.IsSuccessStatusCode) return (Fail<T>((int)response.StatusCode, response.ReasonPhrase), session);
            var reply = Read<T>(await response.Content.ReadAsStreamAsync(end));
            news = reply.news ?? news;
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
            // A change that cannot be understood spoils the reply as a whole, before any other is made.
            if (reply.data is SnapshotMessage message) message.SnapshotList.ForEach(static change => SnapshotReader.Read(change));
            return reply;
        }
        catch (Exception exception)
        {
            // Its message may quote what nobody else should read.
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
