using Newtonsoft.Json;

namespace Engine;

/// <summary>
/// Base class of settings that content stores in JSON files. The fields of the file are the public fields of the class. Colors and vectors are written as in
/// templates. Another asset is written as its key. A data asset can also be written as a JSON object inside the field.
/// If a field allows several types, "record" in the file names the type. Settings that consist of scene objects are templates instead, see
/// <see cref="RecordPage"/>.
/// All code that loads the asset shares one object, so never change it.
/// </summary>
public abstract class DataAsset
{
    /// <summary>Name of the file without its extension.</summary>
    [JsonIgnore] public string Name { get; set; } = "";
}
