using Kelto.DormScene;
using Newtonsoft.Json;

namespace Kelto;

/// <summary>
/// The furniture, and the floors, walls, views and corridors of rooms. A piece can stand on one whose <c>properLayer</c> is lower.
/// </summary>
[LoadedAt(LoadTime.MainScene)]
public class FurniturePreset : Preset<FurniturePreset>
{
    static readonly Dictionary<int, List<FurniturePreset>> fThemePool = [];

    public string name = "", instruction = "", prefab = "", icon = "";
    public int rarity, typeMain, typeSub, theme, property, properLayer, gorgeous;
    public bool interactable;

    /// <summary>Which part of a room it is; null for a piece that stands or hangs there.</summary>
    [JsonIgnore]
    public RoomPart? Part => (FurnitureTypeSub)typeSub switch
    {
        FurnitureTypeSub.Floor => RoomPart.Floor,
        FurnitureTypeSub.Wallpaper or FurnitureTypeSub.Wall => RoomPart.Wall,
        FurnitureTypeSub.Scenery => RoomPart.Background,
        FurnitureTypeSub.Corridor => RoomPart.Corridor,
        _ => null,
    };

    public List<FurniturePreset>? GetFurnitureList(int iTheme) => fThemePool.GetValueOrDefault(iTheme);

    protected override void BuildPool() => fThemePool.Group(Datas, row => row.theme);
}
