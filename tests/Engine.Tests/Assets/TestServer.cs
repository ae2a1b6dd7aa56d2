using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Engine.Tests;

/// <summary>A content server that can send wrong responses.</summary>
sealed class TestServer : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public TestServer(string folder)
    {
        GetResponse = name => CreateResponse(File.ReadAllBytes(Path.Combine(folder, name)));
        listener.Start();
        Address = new Uri($"http://{listener.LocalEndpoint}/content/");
        Task.Run(Serve);
    }

    public Uri Address { get; }

    /// <summary>Returns the whole response for a file name. The server closes the connection after it.</summary>
    public Func<string, byte[]> GetResponse { get; set; }

    public int RequestCount { get; private set; }

    public static byte[] CreateResponse(byte[] body, int? claimedLength = null)
        => [.. Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {claimedLength ?? body.Length}\r\nConnection: close\r\n\r\n"), .. body];

    public void Dispose() => listener.Dispose();

    async Task Serve()
    {
        while (true)
        {
            using var client = await listener.AcceptTcpClientAsync();
            using var reader = new StreamReader(client.GetStream());
            var path = (await reader.ReadLineAsync() ?? "").Split(' ')[1];
            while (await reader.ReadLineAsync() is { Length: > 0 }) { }
            RequestCount++;
            try
            {
                await client.GetStream().WriteAsync(GetResponse(path["/content/".Length..]));
            }
            catch (IOException)
            {
                // The client closes the connection if a response is too long.
            }
        }
    }
}
