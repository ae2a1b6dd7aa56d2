namespace Kelto.Networking;

/// <summary>Position of a furniture item.</summary>
public class FurnitureSetting
{
    /// <summary>0 for an item that the server has not saved yet.</summary>
    public int ID;
    public int DormID, FurnitureID, PosX, PosY, Face, StackLayer, Grid;
}
