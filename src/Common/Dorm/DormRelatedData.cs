namespace Kelto.Networking;

/// <summary>All rooms of the player with what stands in them.</summary>
public class DormRelatedData
{
    /// <summary>How many rooms the player can own.</summary>
    public int DormCountMax;
    public int DefaultDormIndex;
    public CustomDorm[] DormList = [];
    public Furniture[] FurnitureList = [];
    public FurnitureSetting[] FurnitureSettingList = [];
}
