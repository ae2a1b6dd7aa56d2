namespace Kelto;

/// <summary>Table of drops, the random rewards of a stage. Of all rows with the same table and field, one is selected at random.</summary>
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
