namespace Server;

/// <summary>The sender of a request: a device and the player who has logged in on it.</summary>
/// <param name="lastReceived">Number of the last response with state changes that the device has received; null if the device does not count them.</param>
sealed class RequestContext(Accounts accounts, string device, int? lastReceived, Uri server, DateTime now, Tables tables)
{
    public Accounts Accounts => accounts;

    /// <summary>Address under which the device reached the server.</summary>
    public Uri Server => server;

    public DateTime Now => now;

    /// <summary>Value of the session cookie after a login; otherwise null.</summary>
    public string? SessionCookie { get; private set; }

    /// <summary>Number of this response if it contains state changes; otherwise null.</summary>
    public int? ResponseNumber { get; private set; }

    AccountFile Player => accounts.PlayerOn(device) ?? throw new Rejection(Unauthorized);

    public string Change(Func<Account, object?> handler) => Change(Player, handler);

    public string Change(AccountFile player, Func<Account, object?> handler)
    {
        var reply = player.Change(now, tables, lastReceived, handler);
        ResponseNumber = player.ResponseCount;
        return reply;
    }

    public void LogIn(AccountFile player) => SessionCookie = accounts.LogIn(device, player);

    public void DeleteAccount() => accounts.Delete(Player);
}
