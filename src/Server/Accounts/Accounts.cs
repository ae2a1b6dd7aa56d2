using System.Collections.Concurrent;
using System.Globalization;
using System.Security.Cryptography;

namespace Server;

/// <summary>
/// The players that the server knows, each in a file of her own, who plays on which device, and with which pass she visits channels.
/// </summary>
sealed class Accounts(string folder, bool teaches)
{
    readonly ConcurrentDictionary<int, AccountFile> open = [];
    readonly ConcurrentDictionary<string, AccountFile> players = [], guests = [];

    /// <summary>A file that is opened twice would be written from two sides.</summary>
    readonly Lock opening = new();

    /// <summary>New players begin with the first lessons.</summary>
    public bool Teaches => teaches;

    public AccountFile? PlayerOn(string device) => players.GetValueOrDefault(device);

    public AccountFile? PlayerWith(string pass) => guests.GetValueOrDefault(pass);

    /// <summary>Returns the player's pass for channels. Wherever she has played before, she is logged out.</summary>
    public string Enter(string device, AccountFile player)
    {
        var pass = Secret.New();
        Forget(players, player);
        Forget(guests, player);
        players[device] = guests[pass] = player;
        return pass;
    }

    /// <summary>Null where there is no such player.</summary>
    /// <exception cref="InvalidDataException">Nothing that is left of her can be read.</exception>
    public AccountFile? Find(int id)
    {
        if (id <= 0 || !SafeFile.Exists(PathOf(id))) return null;
        AccountFile file;
        lock (opening) file = open.GetOrAdd(id, _ => new AccountFile(PathOf(id)));
        return file.Look(own => own.Player.ID == id) ? file : null;
    }

    /// <summary>Somebody whose file is damaged may be the one who is meant, unless another one is.</summary>
    /// <inheritdoc cref="Find(int)"/>
    public AccountFile? Find(Func<Account, bool> isMeant)
    {
        InvalidDataException? fault = null;
        foreach (var id in All())
        {
            try
            {
                if (Find(id) is { } file && file.Look(isMeant)) return file;
            }
            catch (InvalidDataException exception)
            {
                fault = exception;
            }
        }
        return fault is null ? null : throw fault;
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
        Forget(players, player);
        Forget(guests, player);
        Forget(open, player);
        player.Delete();
    }

    static void Forget<TKey>(ConcurrentDictionary<TKey, AccountFile> list, AccountFile player) where TKey : notnull
    {
        foreach (var (key, _) in list.Where(entry => entry.Value == player)) list.TryRemove(key, out _);
    }

    /// <summary>Only a folder that is not there has nobody in it.</summary>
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
