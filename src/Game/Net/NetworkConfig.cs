namespace Kelto;

/// <summary>
/// Addresses of the game servers and content servers. The settings "ReleaseServer", "ReleaseContent", "ReviewServer" and "ReviewContent" can contain other
/// addresses.
/// Without these settings, the game uses its built-in server.
/// </summary>
public sealed class NetworkConfig : Component
{
    static readonly Dictionary<ServerType, ServerInfo> m_serverDict = Enum.GetValues<ServerType>().ToDictionary(type => type, type => new ServerInfo { name = type.ToString() });

    static Func<int, Account?>? renewLogin;

    static NetworkConfig() => Loop.Restarted += static () => m_serverType = ServerType.Release;

    public static ServerType m_serverType { get; set; } = ServerType.Release;

    /// <summary>Address of the content server, without a slash at the end.</summary>
    public static string Develop_CDN_Url => Selected.cdn;

    static ServerInfo Selected => m_serverDict[m_serverType];

    /// <summary>Base address of all requests, with a slash at the end.</summary>
    public string ServerURL => Selected.url;

    /// <summary>Base address of the realtime connections. They are encrypted if the requests are encrypted.</summary>
    public string SocketAddress => "ws" + ServerURL["http".Length..].TrimEnd('/');

    public string GetNowServerName() => Selected.name;

    /// <summary>Part of the account file's name. Each server in the settings has its own accounts, so each needs its own file.</summary>
    public string AccountName => Selected.name + Selected.accountSuffix;

    /// <summary>True if the game uses its built-in server; false if the settings select another one.</summary>
    public bool IsBuiltIn => Selected.accountSuffix == "";

    /// <summary>
    /// Returns an account of the built-in server with new login data. Returns null if the account does not exist, or if the settings select another server.
    /// </summary>
    public Account? RenewLogin(int accountID) => IsBuiltIn ? renewLogin?.Invoke(accountID) : null;

    public static void ChangeServer(ServerType type) => m_serverType = type;

    /// <summary>
    /// Names of the settings that contain server addresses. They do not belong to a player, so they stay when the player's settings are deleted.
    /// </summary>
    public static IEnumerable<string> SettingNames => Enum.GetNames<ServerType>().SelectMany(type => (string[])[type + "Server", type + "Content"]);

    /// <summary>Sets the addresses of the built-in server. Addresses in the settings have priority.</summary>
    /// <param name="renewLogin">Creates new login data for an account of the built-in server.</param>
    /// <exception cref="InvalidDataException">The settings contain an address that cannot be used.</exception>
    public static void Connect(Uri server, Uri content, Func<int, Account?>? renewLogin = null)
    {
        NetworkConfig.renewLogin = renewLogin;
        foreach (var (type, info) in m_serverDict)
        {
            var address = ReadAddress($"{type}Server");
            info.url = Text(address ?? server) + "/";
            info.accountSuffix = address is null ? "" : "-" + FileNameOf(Text(address)["https://".Length..]);
            info.cdn = Text(ReadAddress($"{type}Content") ?? content);
        }

        static string Text(Uri address) => address.AbsoluteUri.TrimEnd('/');
        static string FileNameOf(string text) => string.Concat(text.Select(static character => char.IsAsciiLetterOrDigit(character) || character is '.' or '-' ? character : '_'));
    }

    // Returns the server address in a setting; null if the setting is empty. Only encrypted connections are allowed, because the password of the account is
    // sent to this address.
    static Uri? ReadAddress(string setting)
        => Settings.GetText(setting) is not { Length: > 0 } text ? null
            : Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttps ? address
            : throw new InvalidDataException($"設定 {setting} 的位址無法使用，必須以 https:// 開頭。");

    sealed class ServerInfo
    {
        public string name = "", url = "", cdn = "", accountSuffix = "";
    }
}
