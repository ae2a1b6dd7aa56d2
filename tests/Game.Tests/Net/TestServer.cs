using System.Net;
using System.Net.Sockets;
using System.Text;
using Kelto.Networking;

namespace Kelto.Tests;

/// <summary>A server that answers requests with the responses of a test.</summary>
sealed class TestServer : IDisposable
{
    const string Length = "Content-Length: ";

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly List<TcpClient> clients = [];

    /// <param name="answer">Returns the response for the path and the body of a request.</param>
    public TestServer(Func<string, string, Task<Answer>> answer) : this((path, body, _) => answer(path, body))
    {
    }

    /// <param name="answer">Returns the response for the path, the body and the headers of a request.</param>
    TestServer(Func<string, string, List<string>, Task<Answer>> answer)
    {
        listener.Start();
        Task.Run(async () =>
        {
            while (true)
            {
                var client = await listener.AcceptTcpClientAsync();
                lock (clients) clients.Add(client);
                _ = Serve(client, answer);
            }
        });
    }

    /// <summary>Forwards requests to a real server, and lets the test change its responses.</summary>
    /// <param name="handle">Receives the path of a request and the response of the real server, and returns the response for the client.</param>
    public static TestServer Forward(Uri server, Func<string, string, Task<Answer>> handle) => new(async (path, body, headers) =>
    {
        using var http = new HttpClient();
        foreach (var header in headers.ConvertAll(static text => text.Split(": ")))
            if (header[0] is "DEVICE-ID" or "LAST-NEWS") http.DefaultRequestHeaders.Add(header[0], header[1]);
        using var answer = await http.PostAsync(new Uri(server, path), new StringContent(body, Encoding.UTF8, "application/json"));
        return await handle(path, await answer.Content.ReadAsStringAsync());
    });

    public Uri Address => new($"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/");

    /// <summary>Close the connections, too. The next test server may get the same port, and the client must not reuse an old connection.</summary>
    public void Dispose()
    {
        listener.Dispose();
        lock (clients) clients.ForEach(static client => client.Dispose());
    }

    static async Task Serve(TcpClient client, Func<string, string, List<string>, Task<Answer>> answer)
    {
        using var connection = client;
        // Latin1 has one character for each byte, and the length of the body is given in bytes.
        using var reader = new StreamReader(client.GetStream(), Encoding.Latin1);
        while (await reader.ReadLineAsync() is { } request)
        {
            List<string> headers = [];
            while (await reader.ReadLineAsync() is { Length: > 0 } header) headers.Add(header);
            var body = new char[headers.Where(static header => header.StartsWith(Length)).Select(static header => int.Parse(header[Length.Length..])).FirstOrDefault()];
            await reader.ReadBlockAsync(body);
            var reply = await answer(request.Split(' ')[1][1..], Encoding.UTF8.GetString(Encoding.Latin1.GetBytes(body)), headers);
            await client.GetStream().WriteAsync(Encoding.UTF8.GetBytes(reply.Text));
            if (reply.ClosesConnection) return;
        }
    }

    /// <param name="ClosesConnection">True to close the connection after this text.</param>
    public sealed record Answer(string Text, bool ClosesConnection = false)
    {
        public static implicit operator Answer(string json) => Create(json);

        public static Answer Create(string json, string status = "200 OK", string header = "")
            => new($"HTTP/1.1 {status}\r\n{header}{Length}{Encoding.UTF8.GetByteCount(json)}\r\n\r\n{json}");
    }
}
