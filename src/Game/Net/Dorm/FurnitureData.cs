namespace Kelto.DormScene;

/// <summary>A furniture item in a room.</summary>
public sealed class FurnitureData
{
    /// <summary>ID from the server; 0 until the room was saved with this item.</summary>
    public int inRoomID;
    public int FurnitureID;

    /// <summary>Position of the item: of all grid cells that the item covers, the one with the smallest coordinates.</summary>
    public Cell sGridPosition;
    public ItemFace sFace;

    /// <summary>Height in a stack of furniture: 0 if the item is directly on the floor or wall, higher if it is on top of other items.</summary>
    public int sStackLayer;

    /// <summary>Surface that holds the item: 1 is the floor, 2 the carpet layer, and 3 to 5 are the middle, left and right wall.</summary>
    public int grid;

    /// <summary>Returns true if the other item is of the same kind and has the same position and direction.</summary>
    public bool Equals(FurnitureData data)
        => (FurnitureID, sGridPosition, sFace, sStackLayer, grid) == (data.FurnitureID, data.sGridPosition, data.sFace, data.sStackLayer, data.grid);
}
