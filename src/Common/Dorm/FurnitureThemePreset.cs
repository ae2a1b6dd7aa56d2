namespace Kelto;

/// <summary>
/// Table of furniture themes. If a room has as many different items of the theme as a value in <c>require</c>, it gets the beauty at the same position of
/// <c>bonus</c>.
/// </summary>
[LoadedAt(LoadTime.MainScene)]
public class FurnitureThemePreset : Preset<FurnitureThemePreset>
{
    public string name = "", instruction = "", icon = "";
    public int[] require = [], bonus = [];

    public FurnitureThemePreset? Find(string name) => Array.Find(Datas, row => row.name == name);
}
