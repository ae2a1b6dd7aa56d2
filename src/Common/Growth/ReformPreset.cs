namespace Kelto;

/// <summary>
/// Table of reforms. A reform permanently improves a unit in several steps. Each row contains the price of one step and its possible effects.
/// </summary>
[LoadedAt(LoadTime.Login)]
public class ReformPreset : Preset<ReformPreset>
{
    static readonly Dictionary<int, List<ReformPreset>> pool = [];

    public int SBID, slot, coin;
    public int[] material = [], quantity = [], contents = [];

    public List<ReformPreset> GetReformPresetsBySBPresetID(int SBPresetID) => pool.GetValueOrDefault(SBPresetID) ?? [];

    protected override void BuildPool() => pool.Group(DictID.Values, row => row.SBID);
}
