using System.Collections.Concurrent;
using System.Globalization;
using System.Security.Cryptography;

namespace Server;

/// <summary>All players with their account files, devices and session cookies.</summary>
sealed class Accounts(string folder, bool hasTutorial)
{
    readonly ConcurrentDictionary<int, AccountFile> open = [];
    readonly ConcurrentDictionary<string, AccountFile> players = [], sessions = [];

    /// <summary>Protects <see cref="open"/>, because a file that is opened twice would be written by both copies.</summary>
    readonly Lock opening = new();

    /// <summary>True if a search has skipped a damaged account file. The wanted account may have been in it.</summary>
    public bool HasDamagedFiles { get; private set; }

    /// <summary>True if new players begin with the tutorial.</summary>
    public bool HasTutorial => hasTutorial;

    public AccountFile? PlayerOn(string device) => players.GetValueOrDefault(device);

    public AccountFile? PlayerOfSession(string cookie) => sessions.GetValueOrDefault(cookie);

    /// <summary>Logs a player in on a device, and logs the player out on all other devices. Returns the session cookie.</summary>
    public string LogIn(string device, AccountFile player)
    {
        var cookie = Secret.New();
        RemovePlayer(players, player);
        RemovePlayer(sessions, player);
        players[device] = sessions[cookie] = player;
        return cookie;
    }

    /// <summary>Returns the account file of a player; null if there is no player with this ID.</summary>
    /// <exception cref="InvalidDataException">The account file and its copy are damaged.</exception>
    public AccountFile? Find(int id)
    {
        if (id <= 0 || !SafeFile.Exists(PathOf(id))) return null;
        AccountFile file;
        lock (opening) file = open.GetOrAdd(id, _ => new AccountFile(PathOf(id)));
        return file.Read(account => account.Player.ID == id) ? file : null;
    }

    /// <summary>Returns the first account that meets a condition; null if there is none. Damaged account files are skipped.</summary>
    public AccountFile? Find(Func<Account, bool> predicate)
    {
        foreach (var id in All())
        {
            try
            {
                if (Find(id) is { } file && file.Read(predicate)) return file;
            }
            catch (InvalidDataException exception)
            {
                HasDamagedFiles = true;
                Log.Warning($"An account is skipped in a search: {exception.Message}");
            }
        }
        return null;
    }

    public (int ID, AccountFile File) Create()
    {
        while (true)
        {
            var id = RandomNumberGenerator.GetInt32(100_000_000, 1_000_000_000);
            if (!SafeFile.Exists(PathOf(id)) && open.TryAdd(id, new AccountFile(PathOf(id)))) return (id, open[id]);
        }
    }

    public void Delete(AccountFile player)
    {
        RemovePlayer(players, player);
        RemovePlayer(sessions, player);
        RemovePlayer(open, player);
        player.Delete();
    }

    static void RemovePlayer<TKey>(ConcurrentDictionary<TKey, AccountFile> list, AccountFile player) where TKey : notnull
    {
        foreach (var (key, _) in list.Where(entry => entry.Value == player)) list.TryRemove(key, out _);
    }

    /// <summary>IDs of all stored accounts. Only a missing folder counts as empty; other errors are thrown.</summary>
    HashSet<int> All()
    {
        try
        {
            return [.. Directory.EnumerateFiles(folder, "*.json").Concat(Directory.EnumerateFiles(folder, "*.json.copy"))
                .Select(path => Parser.ToInt(Path.GetFileName(path).Split('.')[0]))];
        }
        catch (DirectoryNotFoundException)
        {
            return [];
        }
    }

    string PathOf(int id) => Path.Combine(folder, id.ToString(CultureInfo.InvariantCulture) + ".json");
}
