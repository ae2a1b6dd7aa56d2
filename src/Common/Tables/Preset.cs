using System.Reflection;
using System.Text;
using Newtonsoft.Json;

namespace Kelto;

/// <summary>
/// Base class of tables. A table and its rows have the same class: <see cref="Instance"/> is the table, all other objects are its rows.
/// All code shares the rows, so never change them.
/// </summary>
public abstract class Preset<T> : ITable where T : Preset<T>, new()
{
    static readonly Dictionary<int, T> dictID = [];
    static T[] data = [];

    public int ID;

    static Preset() => Clock.Restarted += static () => Fill([], Instance.BuildPool);

    public static T Instance { get; } = new();

    /// <summary>The rows in the order of the file; empty before the table is loaded.</summary>
    [JsonIgnore]
    public T[] Datas => data;

    /// <summary>The rows by ID. If a file contains an ID twice, the later row is used.</summary>
    [JsonIgnore]
    public Dictionary<int, T> DictID => dictID;

    [JsonIgnore]
    public int Length => data.Length;

    /// <summary>NAME in the file name "Preset_NAME.json"; null for a table that the server fills.</summary>
    protected virtual string? FileName => typeof(T).Name[..^"Preset".Length];

    public T? Find(int ID) => dictID.GetValueOrDefault(ID);

    /// <summary>Returns the rows with these IDs, in the same order. IDs without a row are left out.</summary>
    public IEnumerable<T> FindAll(IEnumerable<int> ids) => ids.Select(Find).OfType<T>();

    /// <summary>Loads or reloads the table from its file. If that fails, the previous rows stay. Does nothing if the server fills the table.</summary>
    public virtual Task InitializeAsync() => FileName is { } file ? _InitializeAsync(file, BuildPool) : Task.CompletedTask;

    /// <summary>Loads a file with this name. Only tables that consist of several files implement it.</summary>
    public virtual Task InitializeAsync(string i_fileName) => Task.CompletedTask;

    /// <summary>Loads the table again from the file with this name. The folder and the extension of the path are ignored.</summary>
    public void Load(string fileName) => _InitializeAsync(Path.GetFileNameWithoutExtension(fileName), BuildPool).Forget();

    /// <summary>Loads the rows from a file on the disk.</summary>
    public void LoadExternalJson(string path) => Replace(TableReader.Read<T>(path, File.ReadAllText(path)), path, BuildPool);

    /// <summary>Returns all public fields, one on each line.</summary>
    public override string ToString()
    {
        var text = new StringBuilder();
        foreach (var field in typeof(T).GetFields(BindingFlags.Public | BindingFlags.Instance))
            text.Append(field.Name).Append(':').Append(field.GetValue(this)).Append('\n');
        return text.ToString();
    }

    /// <summary>Builds further indexes of the rows. Runs after each load, when <see cref="DictID"/> is complete.</summary>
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
