namespace Server;

/// <summary>
/// Stores an account in a file. Each change is on the disk before the response is sent. Changes are added at the end of the file, after the whole account. When
/// they are longer than the account, the file is written again.
/// </summary>
sealed class AccountFile
{
    readonly string path;
    readonly Lock gate = new();
    readonly UnsentChanges unsent = new();
    readonly Account account;
    readonly StoredState storedState;

    /// <summary>Last response with state changes; null after the client has confirmed that it has received the response.</summary>
    SnapshotMessage? lastResponse;

    /// <summary>Number of characters that can still be appended to the file. At 0, the next change writes the whole account.</summary>
    int freeLength;
    bool isDeleted;

    /// <summary>Opens an account file. If it does not exist, the account is new.</summary>
    /// <exception cref="InvalidDataException">The file and its copy are damaged.</exception>
    /// <exception cref="IOException">The file cannot be read at the moment.</exception>
    public AccountFile(string path)
    {
        this.path = path;
        account = SafeFile.ReadAll(path, StoredState.Read) ?? new Account();
        storedState = new StoredState(account);
    }

    /// <summary>Number of the last response that contained new player data. The numbers start at 1 when the server loads the account.</summary>
    public int ResponseCount => unsent.ResponseCount;

    /// <summary>
    /// Processes a request and returns the response as JSON. Requests wait for each other. If the request or the writing fails, the account is unchanged.
    /// </summary>
    /// <param name="lastReceived">Number of the last response that the client has received; null if the client does not count them.</param>
    public string Change(DateTime now, Tables tables, int? lastReceived, Func<Account, object?> handler)
    {
        lock (gate)
        {
            if (isDeleted) throw new Rejection(Unauthorized);
            if (!unsent.Confirm(lastReceived) && lastResponse is not null) account.LostResponses[lastResponse.GetType()] = lastResponse;
            lastResponse = null;
            try
            {
                account.BeginRequest(now, tables);
                var reply = handler(account);
                account.EndRequest();
                Store();
                if (reply is LoginResponseMessage) unsent.Clear();
                else if (reply is SnapshotMessage message)
                {
                    message.SnapshotList.AddRange(unsent.TakeAll().Where(change => !IsAddedByClient(message, change) && !IsExpiredMail(change)));
                    account.LostResponses.Remove(message.GetType());
                    lastResponse = message;
                }
                return Records.Write(reply is ResponseWithoutChanges silent ? silent.Reply : reply);
            }
            catch
            {
                storedState.Restore(account);
                throw;
            }
        }
    }

    /// <summary>Returns true if a change need not be sent, because the client makes it itself: it adds the floor and wallpaper of a new room.</summary>
    static bool IsAddedByClient(SnapshotMessage reply, Snapshot change)
        => reply is BuyDormRes && change.SnapshotType == SnapshotType.UpdateFurniture;

    /// <summary>The client has already deleted expired mails. They must not return.</summary>
    bool IsExpiredMail(Snapshot change) => change.SnapshotType == SnapshotType.ModifyMail && account.IsExpired(change.Content!.ToObject<Mail>()!);

    /// <summary>Reads a value without changing the account.</summary>
    public T Read<T>(Func<Account, T> read)
    {
        lock (gate) return read(account);
    }

    public void Delete()
    {
        lock (gate)
        {
            isDeleted = true;
            SafeFile.Delete(path);
        }
    }

    void Store()
    {
        var changes = storedState.Compare(account);
        if (changes.Count == 0) return;
        var text = StoredState.Write(changes);
        var left = freeLength - text.Length;
        // If writing fails, the next change writes the whole account.
        freeLength = 0;
        if (left >= 0) SafeFile.Append(path, text);
        else
        {
            text = StoredState.Write(account);
            SafeFile.Write(path, text);
            left = text.Length;
        }
        freeLength = left;
        storedState.Apply(changes);
        unsent.Add(changes);
    }
}
