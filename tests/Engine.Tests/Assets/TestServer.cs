using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Engine.Tests;

/// <summary>A server of content that can be told to misbehave.</summary>
sealed class TestServer : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public TestServer(string folder)
    {
        Answer = name => Whole(File.ReadAllBytes(Path.Combine(folder, name)));
        listener.Start();
        Address = new Uri($"http://{listener.LocalEndpoint}/content/");
        Task.Run(Serve);
    }

    public Uri Address { get; }

    /// <summary>From the name of a file to all that is sent back. The connection ends after it.</summary>
    public Func<string, byte[]> Answer { get; set; }

    public int Requests { get; private set; }

    public static byte[] Whole(byte[] body, int? claimedLength = null)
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
            Requests++;
            try
            {
                await client.GetStream().WriteAsync(Answer(path["/content/".Length..]));
            }
            catch (IOException)
            {
                // The client hangs up on answers that are too long.
            }
        }
    }
}
