namespace Kelto;

/// <summary>The reform slots of the units: what a reform costs there and which options it can give.</summary>
[LoadedAt(LoadTime.Login)]
public class ReformPreset : Preset<ReformPreset>
{
    static readonly Dictionary<int, List<ReformPreset>> pool = [];

    public int SBID, slot, coin;
    public int[] material = [], quantity = [], contents = [];

    public List<ReformPreset> GetReformPresetsBySBPresetID(int SBPresetID) => pool.GetValueOrDefault(SBPresetID) ?? [];

    protected override void BuildPool() => pool.Group(DictID.Values, row => row.SBID);
}
