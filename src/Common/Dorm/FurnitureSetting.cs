namespace Kelto.Networking;

/// <summary>A furniture item that is placed in a dormitory room, with its position on the grid.</summary>
public class FurnitureSetting
{
    /// <summary>0 for an item that the server has not saved yet.</summary>
    public int ID;
    public int DormID, FurnitureID, PosX, PosY, Face, StackLayer, Grid;
}
