namespace Kelto;

/// <summary>
/// Table of furniture themes. A room with enough different items of a theme becomes more beautiful: <c>require</c> lists the necessary numbers of items,
/// <c>bonus</c> the additional beauty for each of these numbers.
/// </summary>
[LoadedAt(LoadTime.MainScene)]
public class FurnitureThemePreset : Preset<FurnitureThemePreset>
{
    public string name = "", instruction = "", icon = "";
    public int[] require = [], bonus = [];

    public FurnitureThemePreset? Find(string name) => Array.Find(Datas, row => row.name == name);
}
