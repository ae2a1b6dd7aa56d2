using Newtonsoft.Json;

namespace Engine;

/// <summary>
/// A record that content writes as a JSON file, column by column of its public fields. Colours and vectors stand there as in templates,
/// other assets by their key, or in their place if they are records, too. Where a field takes several types of records, each says in "record" which it is.
/// One that is made of objects is a template instead, see <see cref="RecordPage"/>.
/// It is shared by all who load it, so nobody changes it.
/// </summary>
public abstract class DataAsset
{
    /// <summary>That of its file.</summary>
    [JsonIgnore] public string Name { get; set; } = "";
}
