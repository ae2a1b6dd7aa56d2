using Newtonsoft.Json;

namespace Kelto;

/// <summary>Base class of tables whose rows are found by name. The table is a single file, or a folder with one file for each row.</summary>
public abstract class NamePreset<T> where T : NamePreset<T>
{
    public int ID;
    public string Name = "";

    /// <summary>The rows in the order of the file, or of the file names in the folder; empty before the table is loaded.</summary>
    public static T[] Datas { get; private set; } = [];

    public static Dictionary<string, T> DictName { get; private set; } = [];

    public static int DatasCount => Datas.Length;

    public static T? Find(string Name) => DictName.GetValueOrDefault(Name);

    public static void Load(string path) => Fill(TableReader.Read<T>(path, File.ReadAllText(path)));

    /// <summary>Loads each file as a row with the name of the file. Files that contain null are ignored.</summary>
    public static void LoadFolder(string folderPath)
        => Fill([.. Directory.GetFiles(folderPath, "*.json").Order(StringComparer.Ordinal).Select(ReadRow).OfType<T>()]);

    public override string ToString() => JsonConvert.SerializeObject(this, Formatting.Indented);

    static void Fill(T[] rows) => (DictName, Datas) = (rows.ToDictionary(row => row.Name), rows);

    static T? ReadRow(string path)
    {
        var row = JsonConvert.DeserializeObject<T>(File.ReadAllText(path), TableReader.Settings);
        if (row is not null) row.Name = Path.GetFileNameWithoutExtension(path);
        return row;
    }
}
