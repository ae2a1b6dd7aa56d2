using System.Net;
using System.Net.Sockets;
using System.Text;
using Kelto.Networking;

namespace Kelto.Tests;

/// <summary>Answers requests with whatever a test wants to send.</summary>
sealed class TestServer : IDisposable
{
    const string Length = "Content-Length: ";

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly List<TcpClient> clients = [];

    /// <param name="answer">Gets the path and the body of a request.</param>
    public TestServer(Func<string, string, Task<Answer>> answer) : this((path, body, _) => answer(path, body))
    {
    }

    /// <param name="answer">Gets the path, the body and the headers of a request.</param>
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

    /// <summary>Stands between the client and a server, and does with its answers what a test wants.</summary>
    /// <param name="pass">Gets the path of a request and the answer to it.</param>
    public static TestServer Before(Uri server, Func<string, string, Task<Answer>> pass) => new(async (path, body, headers) =>
    {
        using var http = new HttpClient();
        foreach (var header in headers.ConvertAll(static text => text.Split(": ")))
            if (header[0] is "DEVICE-ID" or "LAST-NEWS") http.DefaultRequestHeaders.Add(header[0], header[1]);
        using var answer = await http.PostAsync(new Uri(server, path), new StringContent(body, Encoding.UTF8, "application/json"));
        return await pass(path, await answer.Content.ReadAsStringAsync());
    });

    public Uri Address => new($"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/");

    /// <summary>A later server may get the same port, and must not be asked over a connection to this one.</summary>
    public void Dispose()
    {
        listener.Dispose();
        lock (clients) clients.ForEach(static client => client.Dispose());
    }

    static async Task Serve(TcpClient client, Func<string, string, List<string>, Task<Answer>> answer)
    {
        using var connection = client;
        // A letter for each byte, as these are what a request counts.
        using var reader = new StreamReader(client.GetStream(), Encoding.Latin1);
        while (await reader.ReadLineAsync() is { } request)
        {
            List<string> headers = [];
            while (await reader.ReadLineAsync() is { Length: > 0 } header) headers.Add(header);
            var body = new char[headers.Where(static header => header.StartsWith(Length)).Select(static header => int.Parse(header[Length.Length..])).FirstOrDefault()];
            await reader.ReadBlockAsync(body);
            var reply = await answer(request.Split(' ')[1][1..], Encoding.UTF8.GetString(Encoding.Latin1.GetBytes(body)), headers);
            await client.GetStream().WriteAsync(Encoding.UTF8.GetBytes(reply.Text));
            if (reply.IsCut) return;
        }
    }

    /// <param name="IsCut">Whether the connection ends with it.</param>
    public sealed record Answer(string Text, bool IsCut = false)
    {
        public static implicit operator Answer(string json) => Of(json);

        public static Answer Of(string json, string status = "200 OK", string header = "")
            => new($"HTTP/1.1 {status}\r\n{header}{Length}{Encoding.UTF8.GetByteCount(json)}\r\n\r\n{json}");
    }
}
