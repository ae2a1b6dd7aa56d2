namespace Kelto.DormScene;

/// <summary>A piece of furniture in a room.</summary>
public sealed class FurnitureData
{
    /// <summary>What the server calls it; 0 until the room has been saved with it.</summary>
    public int inRoomID;
    public int FurnitureID;

    /// <summary>Its first cell.</summary>
    public Cell sGridPosition;
    public ItemFace sFace;

    /// <summary>How high it stands on others.</summary>
    public int sStackLayer;

    /// <summary>1 is the floor, 2 where carpets lie, 3 to 5 are the middle, the left and the right wall.</summary>
    public int grid;

    /// <summary>Whether the same kind stands in the same way at the same place.</summary>
    public bool Equals(FurnitureData data)
        => (FurnitureID, sGridPosition, sFace, sStackLayer, grid) == (data.FurnitureID, data.sGridPosition, data.sFace, data.sStackLayer, data.grid);
}
