namespace Server;

/// <summary>All requests that the server can answer: the path of each operation and its function.</summary>
public sealed class Operations
{
    readonly Dictionary<string, (Type? Request, Func<RequestContext, string, string> Answer)> handlers = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>All operations of the game.</summary>
    public static Operations All => new Operations()
        .Join(Logins.Register).Join(Players.Register).Join(LoginBonus.Register)
        .Join(Stages.Register).Join(Stories.Register).Join(Teams.Register).Join(Errands.Register).Join(Spa.Register)
        .Join(Units.Register).Join(Growth.Register).Join(Accessories.Register).Join(Workshop.Register)
        .Join(Shop.Register).Join(Purchases.Register).Join(MailBox.Register).Join(Quests.Register)
        .Join(Dormitory.Register).Join(Furnishing.Register).Join(Channels.Register);

    /// <summary>Paths of all operations with the type of their request; null if they have none.</summary>
    public IEnumerable<(string Path, Type? Request)> List => handlers.Select(entry => (entry.Key, entry.Value.Request));

    /// <summary>
    /// Adds an operation. The function receives the account, which it may change, and the request. It rejects a request by throwing a <see cref="Rejection"/>.
    /// </summary>
    public Operations Add<TRequest>(string path, Func<Account, TRequest, object?> handler)
        => AddWithoutLogin<TRequest>(path, (caller, request) => caller.Change(account => handler(account, request)));

    /// <summary>Adds an operation whose request contains no data.</summary>
    public Operations Add(string path, Func<Account, object?> handler) => AddWithoutLogin(path, caller => caller.Change(handler));

    /// <summary>Adds an operation that works without a login.</summary>
    internal Operations AddWithoutLogin<TRequest>(string path, Func<RequestContext, TRequest, string> handler)
    {
        handlers.Add(path, (typeof(TRequest), (caller, text) => handler(caller, Records.Read<TRequest>(text))));
        return this;
    }

    internal Operations AddWithoutLogin(string path, Func<RequestContext, string> handler)
    {
        handlers.Add(path, (null, (caller, _) => handler(caller)));
        return this;
    }

    internal Func<RequestContext, string, string>? Find(string path) => handlers.GetValueOrDefault(path).Answer;

    Operations Join(Action<Operations> register)
    {
        register(this);
        return this;
    }
}
