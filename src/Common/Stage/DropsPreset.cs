namespace Kelto;

/// <summary>
/// Table of drops, the random rewards of a stage. Rows with the same <c>dropsTableID</c> and <c>dropsFieldID</c> are alternatives: the player receives at most
/// one of them.
/// </summary>
[LoadedAt(LoadTime.Login)]
public class DropsPreset : Preset<DropsPreset>
{
    static readonly Dictionary<int, Dictionary<int, List<DropsPreset>>> pool = [];

    public int dropsTableID, dropsFieldID;
    public SpoilType dropsType;
    public int itemID;
    public int[] quantity = [];
    public float probability;

    public Dictionary<int, List<DropsPreset>> GetPool(int dropsID) => pool[dropsID];

    protected override void BuildPool()
    {
        pool.Clear();
        foreach (var row in Datas)
        {
            if (!pool.TryGetValue(row.dropsTableID, out var fields)) pool[row.dropsTableID] = fields = [];
            fields.File(row.dropsFieldID, row);
        }
    }
}
