namespace Kelto;

/// <summary>The themes of the furniture. Each number of different pieces in <c>require</c> adds the beauty beside it in <c>bonus</c>.</summary>
[LoadedAt(LoadTime.MainScene)]
public class FurnitureThemePreset : Preset<FurnitureThemePreset>
{
    public string name = "", instruction = "", icon = "";
    public int[] require = [], bonus = [];

    public FurnitureThemePreset? Find(string name) => Array.Find(Datas, row => row.name == name);
}
