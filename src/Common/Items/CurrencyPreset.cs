namespace Kelto;

/// <summary>Table of the names and descriptions of currencies.</summary>
[LoadedAt(LoadTime.Login)]
public class CurrencyPreset : Preset<CurrencyPreset>
{
    public string name = "";
    public Currency nameEN;
    public string instruction = "", icon = "";
    public int rarity;

    public CurrencyPreset? GetPreset(Currency type) => Array.FindLast(Datas, row => row.nameEN == type);
}
