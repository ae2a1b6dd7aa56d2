namespace Server;

/// <summary>All requests that the server can answer: the path of each operation and its function.</summary>
public sealed class Operations
{
    readonly Dictionary<string, (Type? Request, Func<Visitor, string, string> Answer)> answers = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>All operations of the game.</summary>
    public static Operations All => new Operations()
        .Join(Logins.Register).Join(Players.Register).Join(LoginBonus.Register)
        .Join(Stages.Register).Join(Stories.Register).Join(Teams.Register).Join(Errands.Register).Join(Spa.Register)
        .Join(Units.Register).Join(Growth.Register).Join(Accessories.Register).Join(Workshop.Register)
        .Join(Shop.Register).Join(Purchases.Register).Join(MailBox.Register).Join(Quests.Register)
        .Join(Dormitory.Register).Join(Furnishing.Register).Join(Channels.Register);

    /// <summary>Paths of all operations with the type of their request; null if they have none.</summary>
    public IEnumerable<(string Path, Type? Request)> List => answers.Select(entry => (entry.Key, entry.Value.Request));

    /// <summary>
    /// Adds an operation. The function receives the account, which it may change, and the request. It rejects a request by throwing a <see cref="Refusal"/>.
    /// </summary>
    public Operations Add<TRequest>(string path, Func<Account, TRequest, object?> answer)
        => Open<TRequest>(path, (visitor, request) => visitor.Change(own => answer(own, request)));

    /// <summary>Adds an operation without a request record.</summary>
    public Operations Add(string path, Func<Account, object?> answer) => Open(path, visitor => visitor.Change(answer));

    /// <summary>Adds an operation that works without a login.</summary>
    internal Operations Open<TRequest>(string path, Func<Visitor, TRequest, string> answer)
    {
        answers.Add(path, (typeof(TRequest), (visitor, text) => answer(visitor, Records.Read<TRequest>(text))));
        return this;
    }

    internal Operations Open(string path, Func<Visitor, string> answer)
    {
        answers.Add(path, (null, (visitor, _) => answer(visitor)));
        return this;
    }

    internal Func<Visitor, string, string>? Find(string path) => answers.GetValueOrDefault(path).Answer;

    Operations Join(Action<Operations> subject)
    {
        subject(this);
        return this;
    }
}
