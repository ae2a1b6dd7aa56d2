using Newtonsoft.Json;

namespace Kelto;

/// <summary>The levels of an experience curve; the key is the level. Each curve is a file of its own.</summary>
public class ExpPreset : Preset<ExpPreset>
{
    static readonly Dictionary<string, Dictionary<int, ExpPreset>> curves = [];

    public uint NeedExp, TotalExp;

    /// <summary>The levels by the name of their curve. The table's own rows are those of the curve that was loaded last.</summary>
    [JsonIgnore]
    public Dictionary<string, Dictionary<int, ExpPreset>> ExpTypeData => curves;

    protected override string? FileName => null;

    public override Task InitializeAsync(string i_fileName)
        => _InitializeAsync(i_fileName, () => curves[i_fileName] = new Dictionary<int, ExpPreset>(DictID));
}
