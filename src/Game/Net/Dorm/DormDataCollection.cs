namespace Kelto.DormScene;

/// <summary>All dormitory rooms of the player.</summary>
public sealed class DormDataCollection
{
    /// <summary>Maximum number of rooms that the player can own.</summary>
    public int DormCountMax { get; set; }

    /// <summary>ID of the room that opens when the player enters the dormitory.</summary>
    public int DefaultDormID { get; set; }

    public List<DormData> DormList { get; set; } = [];
}
