using Newtonsoft.Json;

namespace Kelto;

/// <summary>
/// Table of the experience that each level needs. There are several such tables (experience curves), each with its own file. The ID is the level.
/// </summary>
public class ExpPreset : Preset<ExpPreset>
{
    static readonly Dictionary<string, Dictionary<int, ExpPreset>> curves = [];

    public uint NeedExp, TotalExp;

    /// <summary>All curves by name. The rows of the table itself are those of the curve that was loaded last.</summary>
    [JsonIgnore]
    public Dictionary<string, Dictionary<int, ExpPreset>> ExpTypeData => curves;

    protected override string? FileName => null;

    public override Task InitializeAsync(string i_fileName)
        => _InitializeAsync(i_fileName, () => curves[i_fileName] = new Dictionary<int, ExpPreset>(DictID));
}
