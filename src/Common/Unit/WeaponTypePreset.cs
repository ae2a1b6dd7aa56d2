namespace Kelto;

/// <summary>Table of the names and icons of fighting styles. Row 0 is used for styles without a row.</summary>
[LoadedAt(LoadTime.Login)]
public class WeaponTypePreset : Preset<WeaponTypePreset>
{
    public WeaponType weaponType;
    public string text = "", icon = "", shadowIcon = "", smallIcon = "", smallShadowIcon = "";

    public string GetText(WeaponType type) => (Find(type) ?? Find(0))?.text ?? "";

    public WeaponTypePreset? Find(WeaponType type) => Array.Find(Datas, row => row.weaponType == type);
}
