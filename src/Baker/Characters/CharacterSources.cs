using System.Text;
using System.Xml;
using System.Xml.Linq;
using Baker.Models;
using Kelto.AssetMenu;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Baker.Characters;

/// <summary>
/// Bakes the lists of companions and enemies. Each element describes one character, and becomes a record for each of the character's outfits. The tables refer
/// to a record by its key.
/// </summary>
sealed class CharacterSources() : SourceKind("characters", ".xml")
{
    static readonly JsonSerializerSettings settings = new() { NullValueHandling = NullValueHandling.Ignore };

    public override IEnumerable<BakeJob> Plan(SourceFile[] files) => files.Select(file => new BakeJob([file], () => Bake(file)));

    static IEnumerable<Baked> Bake(SourceFile file)
    {
        var keys = new HashSet<string>();
        foreach (var line in file.ReadXml().Elements())
        {
            var place = new SourceLine("content/" + file.Path, ((IXmlLineInfo)line).LineNumber);
            foreach (var (key, record) in MakeRecords(line))
            {
                if (!keys.Add(key)) throw new SourceError(line, $"Another character has the same {(line.Name == "Heroine" ? "number" : "key")}: both make \"{key}\".");
                var text = JsonConvert.SerializeObject(record, settings);
                foreach (var need in DataAssetFile.Check(text, typeof(CharacterCompleteAssetMenu), place.File))
                    // Most models have no transparent part, and so no material for it.
                    if (!need.Key.EndsWith("_transparent.mat")) yield return Baked.Need(need with { Place = place });
                foreach (var sound in FindSounds(JObject.Parse(text))) yield return Baked.Need("sound", sound, $"{place}");
                yield return new Baked("record", key, Encoding.UTF8.GetBytes(text));
            }
        }
    }

    /// <summary>Returns the sounds of hits on a character, and those of its voice if it has no spoken lines.</summary>
    static string[] FindSounds(JObject record)
        => [$"struck_{record["madeOf"]}", .. $"{record["voice"]}" is { Length: > 0 } voice ? new[] { $"{voice}_cry", $"{voice}_hurt", $"{voice}_end" } : []];

    static KeyValuePair<string, object>[] MakeRecords(XElement line)
    {
        KeyValuePair<string, object>[] records = [];
        SourceError.Locate(line, () => records = line.Name.LocalName switch
        {
            "Heroine" => [.. AttributeReader.SetProperties(new Heroine(), line).MakeRecords(line.Elements("Look"))],
            "Foe" => [.. AttributeReader.SetProperties(new Foe(), line).MakeRecords()],
            _ => throw new SourceError(line, $"<{line.Name}> is not a character. Use Heroine or Foe."),
        });
        return records;
    }
}
