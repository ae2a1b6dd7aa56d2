using System.Text;
using Kelto;
using Kelto.AssetMenu;
using Newtonsoft.Json.Linq;

namespace Baker.Texts;

/// <summary>
/// Bakes single records with settings. Each is an object of the class with the name of the file; in a subfolder, all records have the same class. Tools can also
/// store records with other names, whose class is unknown here.
/// </summary>
sealed class RecordSources() : SourceKind("config", ".json")
{
    static readonly Type[] types = [.. typeof(GameConfig).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(DataAsset)))];

    static readonly Dictionary<string, Type> folders = new()
    {
        ["config/portraits"] = typeof(FullBodyCGAssetMenu), ["config/routes"] = typeof(CharacterRouteAssetMenu), ["config/weapons"] = typeof(WeaponCompleteAssetMenu),
    };

    /// <summary>The baker checks all records again if this field changes, see <see cref="DataClasses"/>.</summary>
    readonly string classes = DataClasses.Describe(types);

    public override IEnumerable<BakeJob> Plan(SourceFile[] files) => files.Select(file => new BakeJob([file], () => Bake(file)));

    static IEnumerable<Baked> Bake(SourceFile file)
    {
        var text = file.ReadText();
        if ((folders.GetValueOrDefault(file.Folder) ?? Array.Find(types, type => type.Name == file.Name)) is { } type)
            foreach (var need in DataAssetFile.Check(text, type, "content/" + file.Path)) yield return Baked.Need(need);
        else JObject.Parse(text);
        yield return new Baked("record", file.Name + ".asset", Encoding.UTF8.GetBytes(text));
    }
}
