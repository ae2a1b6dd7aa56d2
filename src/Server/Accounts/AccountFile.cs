using System.Text;
using Newtonsoft.Json;

namespace Server;

/// <summary>Keeps an account in a file. A change is either on the disk when it is confirmed, or it has not happened.</summary>
sealed class AccountFile
{
    readonly string path;
    readonly Lock gate = new();
    readonly Known known = new();
    Account account;
    string kept;
    bool isDeleted;

    public AccountFile(string path)
    {
        this.path = path;
        account = SafeFile.Read(path, Parse) ?? new Account();
        kept = Records.Write(account);
    }

    /// <summary>
    /// Lets one request after the other read and change the account, and writes the reply. If that fails, the account is as before.
    /// </summary>
    public string Change(DateTime now, Tables tables, Func<Account, object?> answer)
    {
        lock (gate)
        {
            if (isDeleted) throw new Refusal(Unauthorized);
            try
            {
                account.Enter(now, tables);
                var reply = answer(account);
                account.Leave();
                Keep();
                if (reply is LoginResponseMessage) known.Learn(account, kept);
                else if (reply is SnapshotMessage message)
                    message.SnapshotList.AddRange(known.Learn(account, kept).Where(change => !IsKnownFrom(message, change)));
                return Records.Write(reply is Silent silent ? silent.Reply : reply);
            }
            catch
            {
                account = Parse(kept);
                throw;
            }
        }
    }

    /// <summary>The client itself counts the floor and walls that a new room comes with.</summary>
    static bool IsKnownFrom(SnapshotMessage reply, Snapshot change)
        => reply is BuyDormRes && change.SnapshotType == SnapshotType.UpdateFurniture;

    /// <summary>Looks something up without a change.</summary>
    public T Look<T>(Func<Account, T> look)
    {
        lock (gate) return look(account);
    }

    public void Delete()
    {
        lock (gate)
        {
            isDeleted = true;
            File.Delete(path);
        }
    }

    void Keep()
    {
        var text = Records.Write(account);
        if (text == kept) return;
        SafeFile.Write(path, text);
        kept = text;
    }

    static Account Parse(string text) => JsonConvert.DeserializeObject<Account>(text) ?? throw new JsonException("The file is empty.");
}
