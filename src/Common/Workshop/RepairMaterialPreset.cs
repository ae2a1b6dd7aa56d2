namespace Kelto;

/// <summary>Table of material prices for repairs, each with a name.</summary>
public class RepairMaterialPreset : Preset<RepairMaterialPreset>
{
    static readonly Dictionary<string, RepairMaterialPreset> pool = [];

    public string paraName = "";
    public float paraValue, metal, wood, animalProduct;

    public RepairMaterialPreset GetPool(string paraName) => pool[paraName];

    protected override void BuildPool() => pool.Index(Datas, row => row.paraName);
}
