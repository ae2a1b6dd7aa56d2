using Kelto.DormScene.Items.Placement;

namespace Kelto.DormScene.Items;

/// <summary>A piece of furniture: what its template says of it, its row, and where it stands.</summary>
public sealed class Item : Component
{
    /// <summary>How high the next piece stands on it, in steps of its grid.</summary>
    [Authored] public int gridHeight;

    /// <summary>The columns and rows that it covers. A template is told as it faces the viewer.</summary>
    [Authored] public Cell dimensions;

    /// <summary>Which of its cells carry another piece, row by row. For a wall: where the middle one takes pieces.</summary>
    [Authored] public bool[] stackPoints = [];

    /// <summary>For a wall: the room looks outdoors.</summary>
    [Authored] public bool isOutDoorWall;

    [Authored(Optional = true)] public bool[] stackPointsWL = [], stackPointsWR = [];

    [Authored(Optional = true)] public List<InteractPoint> interactPoints = [];

    [Authored(Optional = true)] public List<TriggerPoint> triggerPoints = [];

    public FurniturePreset preset = null!;
    public PlacementGrid? GridBelongTo;

    /// <summary>Its first cell.</summary>
    public Cell gridPosition;

    /// <summary>How high it stands on others.</summary>
    public int stackLayer;

    public ItemFace itemFace = ItemFace.back;

    /// <summary>What the room was last saved with, or tried to be. It learns there what the server calls the piece.</summary>
    FurnitureData? record;

    public int modelID => preset.ID;

    /// <summary>Heard when it is put down: most are wood.</summary>
    public string PutDownSound => preset.typeSub switch
    {
        FurnitureTypeSub.Wallpaper or FurnitureTypeSub.Scenery => "page",
        FurnitureTypeSub.Carpet => "put_cloth",
        FurnitureTypeSub.Bed => "bed",
        FurnitureTypeSub.Grocery => "put_clay",
        FurnitureTypeSub.Pendant => "wind_bell",
        _ => "put_wood",
    };

    /// <summary>Takes its cells and stands there, as high as what is below.</summary>
    public void StandOn(PlacementGrid grid, Cell cell)
    {
        (GridBelongTo, gridPosition, stackLayer) = (grid, cell, grid.HeightAt(cell));
        grid.Occupy(this);
        Transform.Position = grid.GridToWorld(cell, dimensions, stackLayer);
        Transform.WorldAngles = new Vector3(0, (int)itemFace * 90, 0);
    }

    /// <summary>A quarter to the right.</summary>
    public void Turn()
    {
        itemFace = (ItemFace)(((int)itemFace + 1) % 4);
        var (columns, rows, before) = (dimensions.X, dimensions.Y, stackPoints);
        (dimensions, stackPoints) = (new Cell(rows, columns), new bool[before.Length]);
        foreach (var cell in PlacementGrid.CellsOf(default, new Cell(columns, rows)))
            stackPoints[(columns - 1 - cell.X) * rows + cell.Y] = before[cell.Y * columns + cell.X];
    }

    /// <summary>Whether it takes a piece on a cell of its grid.</summary>
    public bool Carries(Cell cell) => stackPoints[(cell.Y - gridPosition.Y) * dimensions.X + cell.X - gridPosition.X];

    /// <summary>Recognises itself in what a room was saved with.</summary>
    public void Remember(FurnitureData saved) => record = saved;

    /// <summary>Writes down where it stands.</summary>
    public FurnitureData Describe(int grid) => record = new FurnitureData
    {
        inRoomID = record?.inRoomID ?? 0, FurnitureID = modelID, sGridPosition = gridPosition, sFace = itemFace, sStackLayer = stackLayer, grid = grid,
    };
}
