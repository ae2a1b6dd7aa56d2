namespace Kelto;

/// <summary>Table of the contents of packages, one row for each reward.</summary>
[LoadedAt(LoadTime.MainScene)]
public class GiftPackagePreset : Preset<GiftPackagePreset>
{
    static readonly Dictionary<int, List<GiftPackagePreset>> giftPackagePool = [];

    public int packageID;
    public SpoilType itemType;
    public int correspondingID, quantity, probability;

    public List<GiftPackagePreset>? GetPool(int giftPackageID) => giftPackagePool.GetValueOrDefault(giftPackageID);

    protected override void BuildPool() => giftPackagePool.Group(Datas, row => row.packageID);
}
