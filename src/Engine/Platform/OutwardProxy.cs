using System.Net;

namespace Engine;

/// <summary>The proxy of the system, except for addresses on this computer.</summary>
public sealed class OutwardProxy : IWebProxy
{
    public static OutwardProxy Instance { get; } = new();

    public ICredentials? Credentials { get; set; }

    static IWebProxy System => HttpClient.DefaultProxy;

    public Uri? GetProxy(Uri destination) => destination.IsLoopback ? null : System.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || System.IsBypassed(host);
}
