using Newtonsoft.Json;

namespace Server;

/// <summary>Keeps the account in one file. A change is either on the disk when it is confirmed, or it has not happened.</summary>
sealed class AccountFile
{
    readonly string path;
    readonly Lock gate = new();
    Account account;
    string kept;

    public AccountFile(string path)
    {
        this.path = path;
        account = SafeFile.Read(path, Parse) ?? new Account();
        kept = JsonConvert.SerializeObject(account);
    }

    /// <summary>Lets one after the other read and change the account. If that fails, the account is as before.</summary>
    public T Change<T>(Func<Account, T> change)
    {
        lock (gate)
        {
            try
            {
                var result = change(account);
                var text = JsonConvert.SerializeObject(account);
                if (text != kept) SafeFile.Write(path, text);
                kept = text;
                return result;
            }
            catch
            {
                account = Parse(kept);
                throw;
            }
        }
    }

    static Account Parse(string text) => JsonConvert.DeserializeObject<Account>(text) ?? throw new JsonException("The file is empty.");
}
