using System.Text;
using Kelto;
using Kelto.AssetMenu;
using Kelto.BattleScene;
using Newtonsoft.Json;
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
        if (file.Name == nameof(StateLooks))
            foreach (var need in FindEffects(JObject.Parse(text), file)) yield return need;
        yield return new Baked("record", file.Name + ".asset", Encoding.UTF8.GetBytes(text));
    }

    /// <summary>Returns entries for the visual effects and sounds of status effects. Each visual effect consists of three templates.</summary>
    static IEnumerable<Baked> FindEffects(JObject record, SourceFile file)
    {
        foreach (var look in record["looks"]!.Children<JProperty>())
        {
            var place = $"content/{file.Path}({((IJsonLineInfo)look).LineNumber})";
            if (look.Value["sound"] is { } sound) yield return Baked.Need("sound", $"{sound}", place);
            foreach (var effect in ((JToken?[])[look.Value["name"], look.Value["lowered"]]).OfType<JToken>())
                foreach (var part in (string[])["Start", "", "End"]) yield return Baked.Need("template", $"{effect}{part}.prefab", place);
        }
    }
}
