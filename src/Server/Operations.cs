using Newtonsoft.Json;

namespace Server;

/// <summary>What the server can be asked: the path of each operation and the function that answers it.</summary>
public sealed class Operations
{
    readonly Dictionary<string, Func<Account, string, object?>> answers = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The function gets the account, which it may change, and the request. It refuses by throwing a <see cref="Refusal"/>.</summary>
    public Operations Add<TRequest>(string path, Func<Account, TRequest?, object?> answer)
    {
        answers.Add(path, (account, request) => answer(account, JsonConvert.DeserializeObject<TRequest>(request)));
        return this;
    }

    internal Func<Account, string, object?>? Find(string path) => answers.GetValueOrDefault(path);
}
