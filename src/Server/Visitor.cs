namespace Server;

/// <summary>Whoever sends a request: a device, and the player who has logged in on it.</summary>
/// <param name="arrived">The last news that the device has got.</param>
sealed class Visitor(Accounts accounts, string device, int? arrived, Uri server, DateTime now, Tables tables)
{
    public Accounts Accounts => accounts;

    /// <summary>The address at which the visitor has found the server.</summary>
    public Uri Server => server;

    public DateTime Now => now;

    /// <summary>What the visitor can show on a channel to be known there; null unless she has just logged in.</summary>
    public string? Pass { get; private set; }

    /// <summary>The number of the last news that she is told.</summary>
    public int? News { get; private set; }

    AccountFile Player => accounts.PlayerOn(device) ?? throw new Refusal(Unauthorized);

    public string Change(Func<Account, object?> answer) => Change(Player, answer);

    public string Change(AccountFile player, Func<Account, object?> answer)
    {
        var reply = player.Change(now, tables, arrived, answer);
        News = player.Answers;
        return reply;
    }

    public void Enter(AccountFile player) => Pass = accounts.Enter(device, player);

    public void Leave() => accounts.Delete(Player);
}
