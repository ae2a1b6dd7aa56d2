namespace Kelto.Networking;

/// <summary>Where a piece of furniture stands.</summary>
public class FurnitureSetting
{
    /// <summary>0 for a piece that the server does not know yet.</summary>
    public int ID;
    public int DormID, FurnitureID, PosX, PosY, Face, StackLayer, Grid;
}
