using System.Text;
using System.Xml.Linq;
using Baker.Models;
using Newtonsoft.Json;

namespace Baker.Characters;

/// <summary>
/// Bakes the lists of companions and enemies. Each element describes one character, and becomes a record for each of the character's outfits. The tables refer
/// to a record by its key.
/// </summary>
sealed class CharacterSources() : SourceKind("characters", ".xml")
{
    static readonly JsonSerializerSettings settings = new() { NullValueHandling = NullValueHandling.Ignore };

    public override IEnumerable<BakeJob> Plan(SourceFile[] files) => files.Select(file => new BakeJob([file], () => file.ReadXml().Elements().SelectMany(MakeRecords)
        .Select(record => new Baked("record", record.Key, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(record.Value, settings))))));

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
