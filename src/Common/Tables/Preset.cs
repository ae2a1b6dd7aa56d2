using System.Reflection;
using System.Text;
using Newtonsoft.Json;

namespace Kelto;

/// <summary>
/// A table of master data. Its class is the class of its rows too: <see cref="Instance"/> is the table and answers for it,
/// every other object is a row. Rows are shared by all who ask, so nobody changes them.
/// </summary>
public abstract class Preset<T> : ITable where T : Preset<T>, new()
{
    static readonly Dictionary<int, T> dictID = [];
    static T[] data = [];

    public int ID;

    static Preset() => Clock.Restarted += static () => Fill([], Instance.BuildPool);

    public static T Instance { get; } = new();

    /// <summary>The rows in the order of the file; none before the table is loaded.</summary>
    [JsonIgnore]
    public T[] Datas => data;

    /// <summary>The rows by their key. Where a file gives one key twice, the later row is found.</summary>
    [JsonIgnore]
    public Dictionary<int, T> DictID => dictID;

    [JsonIgnore]
    public int Length => data.Length;

    /// <summary>The file "Preset_NAME.json" that holds the rows; null for a table that the server fills.</summary>
    protected virtual string? FileName => typeof(T).Name[..^"Preset".Length];

    public T? Find(int ID) => dictID.GetValueOrDefault(ID);

    /// <summary>The rows of several keys, in the order of those. Where there is none it is left out.</summary>
    public IEnumerable<T> FindAll(IEnumerable<int> ids) => ids.Select(Find).OfType<T>();

    /// <inheritdoc/>
    public virtual Task InitializeAsync() => FileName is { } file ? _InitializeAsync(file, BuildPool) : Task.CompletedTask;

    /// <summary>Loads a file that the caller names, for tables that have several.</summary>
    public virtual Task InitializeAsync(string i_fileName) => Task.CompletedTask;

    /// <summary>Loads the table from a path whose last part names the file.</summary>
    public void Load(string fileName) => _InitializeAsync(Path.GetFileNameWithoutExtension(fileName), BuildPool).Forget();

    /// <summary>Takes the rows from a file on the disk.</summary>
    public void LoadExternalJson(string path) => Replace(TableReader.Read<T>(path, File.ReadAllText(path)), path, BuildPool);

    /// <summary>Every public field of the row in a line of its own.</summary>
    public override string ToString()
    {
        var text = new StringBuilder();
        foreach (var field in typeof(T).GetFields(BindingFlags.Public | BindingFlags.Instance))
            text.Append(field.Name).Append(':').Append(field.GetValue(this)).Append('\n');
        return text.ToString();
    }

    /// <summary>Fills the table's own indexes from the rows. Runs after every load, when the rows can be found by key.</summary>
    protected virtual void BuildPool()
    {
    }

    protected async Task _InitializeAsync(string fileName, Action buildPool)
    {
        var text = await ContentText.Load($"Preset_{fileName}.json") ?? throw new TableException(fileName, "the file is missing");
        if (RelativeDates.AreIn(text)) DatedTables.Add(fileName, Read);
        await Read();

        async Task Read() => Replace(await Task.Run(() => TableReader.Read<T>(fileName, text)), fileName, buildPool);
    }

    protected static void Replace(T[] rows, string fileName, Action buildPool)
    {
        var before = data;
        try
        {
            Fill(rows, buildPool);
        }
        catch (Exception fault)
        {
            Fill(before, buildPool);
            throw new TableException(fileName, fault.Message, fault);
        }
    }

    static void Fill(T[] rows, Action buildPool)
    {
        data = rows;
        dictID.Clear();
        foreach (var row in rows) dictID[row.ID] = row;
        buildPool();
    }
}
