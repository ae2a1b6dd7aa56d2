namespace Kelto;

/// <summary>What the platform's store sells, and the shop article behind it.</summary>
[LoadedAt(LoadTime.MainScene)]
public class IAPProductPreset : Preset<IAPProductPreset>
{
    public string productName = "", productType = "";
    public int shopPresetID;

    public IAPProductPreset[] GetAll_IAPProduct() => Datas;

    public IAPProductPreset? FindByShopPresetID(int presetID) => Array.FindLast(Datas, row => row.shopPresetID == presetID);

    public IAPProductPreset? FindProductName(string productName) => Array.FindLast(Datas, row => row.productName == productName);
}
