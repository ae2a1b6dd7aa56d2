using Newtonsoft.Json;

namespace Kelto.DormScene;

/// <summary>A dormitory room with its furniture. The player edits this copy of the server's data, and can also save it as a layout on the device.</summary>
public sealed class DormData
{
    /// <summary>ID of the room, which is also its index in the list of rooms.</summary>
    public int dormID;
    public string? dormName = "新房間";

    /// <summary>Name that the player has given to this saved layout.</summary>
    public string? mySetName;

    /// <summary>Beauty rating of the room.</summary>
    public int gorgeous;
    public List<FurnitureData> itemList = [];
    public int matFloor = 2, matWall = 3, matBkG = 4, corridor = 5;

    /// <summary>IDs of the units that live in the room.</summary>
    public List<long> characterList = [];

    /// <summary>Furniture IDs of the floor, wall, background and corridor, in the order of <see cref="RoomPart"/>.</summary>
    [JsonIgnore]
    public int[] Shell
    {
        get => [matFloor, matWall, matBkG, corridor];
        set => (matFloor, matWall, matBkG, corridor) = (value[0], value[1], value[2], value[3]);
    }
}
