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

    /// <summary>Where its sockets are. What is asked for in secret is not said aloud there either.</summary>
    public string SocketAddress => "ws" + ServerURL["http".Length..].TrimEnd('/');

    public string GetNowServerName() => Selected.name;

    /// <summary>Tells the account files apart: each server that the settings name has players of its own.</summary>
    public string AccountName => Selected.name + Selected.place;

    public static void ChangeServer(ServerType type) => m_serverType = type;

    /// <summary>The settings that name servers. They are no player's, and outlive her.</summary>
    public static IEnumerable<string> SettingNames => Enum.GetNames<ServerType>().SelectMany(type => (string[])[type + "Server", type + "Content"]);

    /// <summary>Tells where the server is that comes with the game.</summary>
    /// <exception cref="InvalidDataException">The settings name a server that cannot be used.</exception>
    public static void Connect(Uri server, Uri content)
    {
        foreach (var (type, info) in m_serverDict)
        {
            var chosen = Choose($"{type}Server");
            info.url = Text(chosen ?? server) + "/";
            info.place = chosen is null ? "" : "-" + FileNameOf(Text(chosen)["https://".Length..]);
            info.cdn = Text(Choose($"{type}Content") ?? content);
        }

        static string Text(Uri address) => address.AbsoluteUri.TrimEnd('/');
        static string FileNameOf(string place) => string.Concat(place.Select(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '-' ? letter : '_'));
    }

    // The password of the account goes there, so nobody may listen on the way.
    static Uri? Choose(string setting)
        => Settings.GetText(setting) is not { Length: > 0 } text ? null
            : Uri.TryCreate(text, UriKind.Absolute, out var chosen) && chosen.Scheme == Uri.UriSchemeHttps ? chosen
            : throw new InvalidDataException($"設定 {setting} 的位址無法使用，必須以 https:// 開頭。");

    sealed class ServerInfo
    {
        public string name = "", url = "", cdn = "", place = "";
    }
}
