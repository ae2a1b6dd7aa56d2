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

    /// <summary>New players begin with the first lessons.</summary>
    public bool Teaches => teaches;

    public AccountFile? PlayerOn(string device) => players.GetValueOrDefault(device);

    public AccountFile? PlayerWith(string pass) => guests.GetValueOrDefault(pass);

    /// <summary>Returns the player's pass for channels.</summary>
    public string Enter(string device, AccountFile player)
    {
        var pass = Secret.New();
        players[device] = guests[pass] = player;
        return pass;
    }

    /// <summary>A file that was damaged holds nobody any more.</summary>
    public AccountFile? Find(int id)
    {
        if (id <= 0 || !File.Exists(PathOf(id))) return null;
        var file = open.GetOrAdd(id, _ => new AccountFile(PathOf(id)));
        return file.Look(own => own.Player.ID == id) ? file : null;
    }

    public AccountFile? Find(Func<Account, bool> isMeant) => All().FirstOrDefault(file => file.Look(isMeant));

    public (int ID, AccountFile File) Create()
    {
        while (true)
        {
            var id = RandomNumberGenerator.GetInt32(100_000_000, 1_000_000_000);
            if (!File.Exists(PathOf(id)) && open.TryAdd(id, new AccountFile(PathOf(id)))) return (id, open[id]);
        }
    }

    public void Delete(AccountFile player)
    {
        Forget(players);
        Forget(guests);
        Forget(open);
        player.Delete();

        void Forget<TKey>(ConcurrentDictionary<TKey, AccountFile> list) where TKey : notnull
        {
            foreach (var (key, _) in list.Where(entry => entry.Value == player)) list.TryRemove(key, out _);
        }
    }

    IEnumerable<AccountFile> All()
        => !Directory.Exists(folder)
            ? []
            : Directory.EnumerateFiles(folder, "*.json")
                .Select(path => Find(Parser.ToInt(Path.GetFileNameWithoutExtension(path)))).OfType<AccountFile>();

    string PathOf(int id) => Path.Combine(folder, id.ToString(CultureInfo.InvariantCulture) + ".json");
}
