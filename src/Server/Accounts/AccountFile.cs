namespace Server;

/// <summary>
/// Stores an account in a file. When a response is sent, its changes are on the disk. The file contains the whole account and the changes since then. When the
/// changes are longer than the account, the file is written again.
/// </summary>
sealed class AccountFile
{
    readonly string path;
    readonly Lock gate = new();
    readonly Known known = new();
    readonly Account account;
    readonly LastState last;

    /// <summary>Last response with state changes, until the client confirms that it has received it.</summary>
    SnapshotMessage? told;

    /// <summary>Number of characters that can still be appended to the file. At 0, the next change writes the whole account.</summary>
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
    /// Processes a request and returns the response as JSON. Requests wait for each other. If the request or the writing fails, the account is unchanged.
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

    /// <summary>The client adds the floor and wallpaper of a new room itself.</summary>
    static bool IsKnownFrom(SnapshotMessage reply, Snapshot change)
        => reply is BuyDormRes && change.SnapshotType == SnapshotType.UpdateFurniture;

    /// <summary>The client has already deleted expired mails. They must not return.</summary>
    bool IsOver(Snapshot change) => change.SnapshotType == SnapshotType.ModifyMail && account.IsDue(change.Content!.ToObject<Mail>()!);

    /// <summary>Reads a value without changing the account.</summary>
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
        // If writing fails, the next change writes the whole account.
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
