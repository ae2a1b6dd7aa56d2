namespace Kelto;

/// <summary>Table of products in the platform's store, with the shop item of each.</summary>
[LoadedAt(LoadTime.MainScene)]
public class IAPProductPreset : Preset<IAPProductPreset>
{
    public string productName = "", productType = "";
    public int shopPresetID;

    public IAPProductPreset[] GetAll_IAPProduct() => Datas;

    public IAPProductPreset? FindByShopPresetID(int presetID) => Array.FindLast(Datas, row => row.shopPresetID == presetID);

    public IAPProductPreset? FindProductName(string productName) => Array.FindLast(Datas, row => row.productName == productName);
}
