using Newtonsoft.Json;

namespace Kelto.DormScene;

/// <summary>A room with all that stands in it, as the dormitory works with it and as players keep it on their device.</summary>
public sealed class DormData
{
    /// <summary>Also its place in the list of rooms.</summary>
    public int dormID;
    public string? dormName = "新房間";

    /// <summary>What the player calls it among those that she has kept.</summary>
    public string? mySetName;

    /// <summary>How beautiful it is.</summary>
    public int gorgeous;
    public List<FurnitureData> itemList = [];
    public int matFloor = 2, matWall = 3, matBkG = 4, corridor = 5;

    /// <summary>The units that live there.</summary>
    public List<long> characterList = [];

    /// <summary>The furniture that the room itself consists of, a kind for each <see cref="RoomPart"/>.</summary>
    [JsonIgnore]
    public int[] Shell
    {
        get => [matFloor, matWall, matBkG, corridor];
        set => (matFloor, matWall, matBkG, corridor) = (value[0], value[1], value[2], value[3]);
    }
}
