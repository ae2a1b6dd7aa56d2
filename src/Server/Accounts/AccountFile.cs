namespace Server;

/// <summary>
/// Keeps an account in a file. A change is either on the disk when it is confirmed, or it has not happened. The file has the whole account and
/// the changes since; when they have grown longer than that, it begins anew.
/// </summary>
sealed class AccountFile
{
    readonly string path;
    readonly Lock gate = new();
    readonly Known known = new();
    readonly Account account;
    readonly LastState last;

    /// <summary>The last reply with news, until the client shows that it has got it.</summary>
    SnapshotMessage? told;

    /// <summary>How much may still be added to the file. The first change writes it anew.</summary>
    int room;
    bool isDeleted;

    /// <inheritdoc cref="SafeFile.ReadAll"/>
    public AccountFile(string path)
    {
        this.path = path;
        account = SafeFile.ReadAll(path, LastState.Read) ?? new Account();
        last = new LastState(account);
    }

    /// <inheritdoc cref="Known.Answers"/>
    public int Answers => known.Answers;

    /// <summary>
    /// Lets one request after the other read and change the account, and writes the reply. If that fails, the account is as before.
    /// </summary>
    /// <inheritdoc cref="Known.Confirm" path="/param"/>
    public string Change(DateTime now, Tables tables, int? arrived, Func<Account, object?> answer)
    {
        lock (gate)
        {
            if (isDeleted) throw new Refusal(Unauthorized);
            if (!known.Confirm(arrived) && told is not null) account.Lost[told.GetType()] = told;
            told = null;
            try
            {
                account.Enter(now, tables);
                var reply = answer(account);
                account.Leave();
                Keep();
                if (reply is LoginResponseMessage) known.Clear();
                else if (reply is SnapshotMessage message)
                {
                    message.SnapshotList.AddRange(known.Tell().Where(change => !IsKnownFrom(message, change) && !IsOver(change)));
                    account.Lost.Remove(message.GetType());
                    told = message;
                }
                return Records.Write(reply is Silent silent ? silent.Reply : reply);
            }
            catch
            {
                last.Restore(account);
                throw;
            }
        }
    }

    /// <summary>The client itself counts the floor and walls that a new room comes with.</summary>
    static bool IsKnownFrom(SnapshotMessage reply, Snapshot change)
        => reply is BuyDormRes && change.SnapshotType == SnapshotType.UpdateFurniture;

    /// <summary>Letters whose time is over are thrown away by the client, and must not come back.</summary>
    bool IsOver(Snapshot change) => change.SnapshotType == SnapshotType.ModifyMail && account.IsDue(change.Content!.ToObject<Mail>()!);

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
            SafeFile.Delete(path);
        }
    }

    void Keep()
    {
        var changes = last.Compare(account);
        if (changes.Count == 0) return;
        var text = LastState.Write(changes);
        var left = room - text.Length;
        // Whatever goes wrong now, the next change writes the file anew.
        room = 0;
        if (left >= 0) SafeFile.Add(path, text);
        else
        {
            text = LastState.Write(account);
            SafeFile.Write(path, text);
            left = text.Length;
        }
        room = left;
        last.Accept(changes);
        known.Note(changes);
    }
}
