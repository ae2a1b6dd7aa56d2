using System.Net;

namespace Engine;

/// <summary>Uses the proxy settings of the system. Addresses on this computer are reached without a proxy.</summary>
public sealed class SystemProxy : IWebProxy
{
    public static SystemProxy Instance { get; } = new();

    public ICredentials? Credentials { get; set; }

    static IWebProxy System => HttpClient.DefaultProxy;

    public Uri? GetProxy(Uri destination) => destination.IsLoopback ? null : System.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || System.IsBypassed(host);
}
