namespace Kelto;

/// <summary>
/// Where the servers are. The settings can name others, each as "ReleaseServer" and "ReleaseContent" or "ReviewServer" and "ReviewContent";
/// where they do not, the server that comes with the game answers.
/// </summary>
public sealed class NetworkConfig : Component
{
    static readonly Dictionary<ServerType, ServerInfo> m_serverDict = Enum.GetValues<ServerType>().ToDictionary(type => type, type => new ServerInfo { name = type.ToString() });

    static NetworkConfig() => Loop.Restarted += static () => m_serverType = ServerType.Release;

    public static ServerType m_serverType { get; set; } = ServerType.Release;

    /// <summary>Where the content comes from, without a slash at the end.</summary>
    public static string Develop_CDN_Url => Selected.cdn;

    static ServerInfo Selected => m_serverDict[m_serverType];

    /// <summary>What the paths of the operations are added to.</summary>
    public string ServerURL => Selected.url;

    public string GetNowServerName() => Selected.name;

    public static void ChangeServer(ServerType type) => m_serverType = type;

    /// <summary>Tells where the server is that comes with the game.</summary>
    public static void Connect(Uri server, Uri content)
    {
        foreach (var (type, info) in m_serverDict)
        {
            info.url = Choose($"{type}Server", server) + "/";
            info.cdn = Choose($"{type}Content", content);
        }
    }

    // The password of the account goes there, so nobody may listen on the way.
    static string Choose(string setting, Uri otherwise)
        => (Uri.TryCreate(Settings.GetText(setting), UriKind.Absolute, out var chosen) && chosen.Scheme == Uri.UriSchemeHttps ? chosen : otherwise)
            .AbsoluteUri.TrimEnd('/');

    sealed class ServerInfo
    {
        public string name = "", url = "", cdn = "";
    }
}
