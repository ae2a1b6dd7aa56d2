using Kelto.DormScene.Items.Placement;

namespace Kelto.DormScene.Items;

/// <summary>A furniture item in the room.</summary>
public sealed class Item : Component
{
    /// <summary>Height of the item's surface, on which other furniture can stand. It is measured in steps of <see cref="PlacementGrid.stackUnit"/>.</summary>
    [Authored] public int gridHeight;

    /// <summary>Number of columns and rows that the item covers. In a template, these are the values for an item that faces the viewer.</summary>
    [Authored] public Cell dimensions;

    /// <summary>Cells on which other furniture can stand, row by row. For a wall: cells of the middle wall on which furniture can hang.</summary>
    [Authored] public bool[] stackPoints = [];

    /// <summary>For a wall: true if the room is open to the garden.</summary>
    [Authored] public bool isOutDoorWall;

    [Authored(Optional = true)] public bool[] stackPointsWL = [], stackPointsWR = [];

    [Authored(Optional = true)] public List<InteractPoint> interactPoints = [];

    [Authored(Optional = true)] public List<TriggerPoint> triggerPoints = [];

    public FurniturePreset preset = null!;
    public PlacementGrid? GridBelongTo;

    /// <summary>Of the cells that the item covers, the one with the lowest column and row.</summary>
    public Cell gridPosition;

    /// <summary>
    /// Height of the furniture below this item, in steps of <see cref="PlacementGrid.stackUnit"/>; 0 if the item is directly on the floor or wall.
    /// </summary>
    public int stackLayer;

    public ItemFace itemFace = ItemFace.back;

    /// <summary>
    /// Data of this item from the last attempt to save the room; null if there was none. The server's response adds the ID of the item to this object.
    /// </summary>
    FurnitureData? savedData;

    public int modelID => preset.ID;

    /// <summary>Name of the sound when the item is put down.</summary>
    public string PutDownSound => preset.typeSub switch
    {
        FurnitureTypeSub.Wallpaper or FurnitureTypeSub.Scenery => "page",
        FurnitureTypeSub.Carpet => "put_cloth",
        FurnitureTypeSub.Bed => "bed",
        FurnitureTypeSub.Grocery => "put_clay",
        FurnitureTypeSub.Pendant => "wind_bell",
        _ => "put_wood",
    };

    /// <summary>Puts the item on a grid, on top of the furniture that is already there.</summary>
    public void PlaceOn(PlacementGrid grid, Cell cell)
    {
        (GridBelongTo, gridPosition, stackLayer) = (grid, cell, grid.GetHeight(cell));
        grid.Occupy(this);
        Transform.Position = grid.GridToWorld(cell, dimensions, stackLayer);
        Transform.WorldAngles = new Vector3(0, (int)itemFace * 90, 0);
    }

    /// <summary>Rotates the item by 90 degrees to the right.</summary>
    public void Rotate()
    {
        itemFace = (ItemFace)(((int)itemFace + 1) % 4);
        var (columns, rows, oldPoints) = (dimensions.X, dimensions.Y, stackPoints);
        (dimensions, stackPoints) = (new Cell(rows, columns), new bool[oldPoints.Length]);
        foreach (var cell in PlacementGrid.GetCells(default, new Cell(columns, rows)))
            stackPoints[(columns - 1 - cell.X) * rows + cell.Y] = oldPoints[cell.Y * columns + cell.X];
    }

    /// <summary>Returns true if other furniture can stand on this cell of the item.</summary>
    public bool CanCarryAt(Cell cell) => stackPoints[(cell.Y - gridPosition.Y) * dimensions.X + cell.X - gridPosition.X];

    public void SetSavedData(FurnitureData saved) => savedData = saved;

    /// <summary>Creates the data of this item for a saved layout.</summary>
    /// <param name="grid">Number of the grid on which the item is, from 1.</param>
    public FurnitureData ToSavedData(int grid) => savedData = new FurnitureData
    {
        inRoomID = savedData?.inRoomID ?? 0, FurnitureID = modelID, sGridPosition = gridPosition, sFace = itemFace, sStackLayer = stackLayer, grid = grid,
    };
}
