using Kelto.DormScene;
using Newtonsoft.Json;

namespace Kelto;

/// <summary>Table of furniture, including floors, walls, views and corridors.</summary>
[LoadedAt(LoadTime.MainScene)]
public class FurniturePreset : Preset<FurniturePreset>
{
    static readonly Dictionary<int, List<FurniturePreset>> fThemePool = [];

    public string name = "", instruction = "", prefab = "", icon = "";
    public int rarity, theme;

    public CommodityTypeMain typeMain;
    public FurnitureTypeSub typeSub;
    public FurnitureProperty property;

    /// <summary>The item can be placed on top of items with a lower value.</summary>
    public int properLayer;

    /// <summary>Beauty that the item adds to a room.</summary>
    public int gorgeous;

    /// <summary>True if characters can use the item.</summary>
    public bool interactable;

    /// <summary>The part of the room that this item replaces; null for furniture that is placed in the room.</summary>
    [JsonIgnore]
    public RoomPart? Part => typeSub switch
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
