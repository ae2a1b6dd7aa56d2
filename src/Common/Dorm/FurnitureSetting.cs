namespace Kelto.Networking;

/// <summary>A furniture item that is placed in a dormitory room, with its position on the grid.</summary>
public class FurnitureSetting
{
    /// <summary>ID of the placed item; 0 if the server has not saved it yet.</summary>
    public int ID;
    public int DormID, FurnitureID, PosX, PosY, Face, StackLayer, Grid;
}
