namespace Kelto.Networking;

/// <summary>All dormitory rooms of the player, with their furniture.</summary>
public class DormRelatedData
{
    /// <summary>Maximum number of rooms that the player can own.</summary>
    public int DormCountMax;
    public int DefaultDormIndex;
    public CustomDorm[] DormList = [];
    public Furniture[] FurnitureList = [];
    public FurnitureSetting[] FurnitureSettingList = [];
}
