namespace Kelto;

/// <summary>Table of settings for errands, each with a name.</summary>
public class ErrandParaPreset : Preset<ErrandParaPreset>
{
    static readonly Dictionary<string, ErrandParaPreset> pool = [];

    public string paraName = "";
    public int[] paraValue = [];

    public ErrandParaPreset GetPool(string paraName) => pool[paraName];

    protected override void BuildPool() => pool.Index(Datas, row => row.paraName);
}
