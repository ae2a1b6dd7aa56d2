namespace Kelto.DormScene.Items.Placement;

// Shows the cells of the grid.
public sealed partial class PlacementGrid
{
    /// <summary>Distance, in cells, from the furniture being moved at which the other cells become invisible.</summary>
    const float TileVisibility = 16;

    /// <summary>Distance between the grid and the tiles, in world units. It is large enough for the carpets, which are below the tiles.</summary>
    const float TileHeight = 0.06f;

    /// <summary>Template of the tiles, one for each cell.</summary>
    [Authored] public SceneObject tile = null!;

    SceneObject? container;
    (Cell, Cell, FitStatus, bool)? preview;

    /// <summary>Colors the cells that an object would cover.</summary>
    /// <param name="gridPos">The covered cell with the lowest column and row.</param>
    /// <param name="size">Number of columns and rows.</param>
    /// <param name="SBDragMode">True to show only the covered cells, for a character that the player is carrying.</param>
    public void DeployPreview(Cell gridPos, Cell size, FitStatus status, bool SBDragMode)
    {
        ShowGrid(true);
        if (preview == (gridPos, size, status, SBDragMode)) return;
        preview = (gridPos, size, status, SBDragMode);
        var (middle, height) = (new Vector2(gridPos.X, gridPos.Y) + new Vector2(size.X, size.Y) / 2, SBDragMode ? 0 : GetMaxHeight(gridPos, size));
        foreach (var (cell, child) in GetCells(default, dimensions).Zip(container!.Transform.Children))
        {
            var isBelow = cell.X >= gridPos.X && cell.X < gridPos.X + size.X && cell.Y >= gridPos.Y && cell.Y < gridPos.Y + size.Y;
            var tile = child.Object.Get<PlacementTile>()!;
            child.Position = GridToWorld(cell, new Cell(1, 1), isBelow ? height : 0) + Transform.Up * TileHeight;
            if (isBelow) tile.Show(status == FitStatus.Fits ? tile.fittingSprite : tile.blockedSprite, 1);
            else tile.Show(isOccupy(cell) ? tile.occupiedSprite : tile.emptySprite, SBDragMode ? 0 : Math.Max(0, 1 - Vector2.Distance(middle, new Vector2(cell.X + 0.5f, cell.Y + 0.5f)) / TileVisibility));
        }
    }

    /// <summary>Creates the tiles in advance. Creating them when the player picks up furniture would cause a visible delay.</summary>
    public void CreateTiles()
    {
        if (container is not null || IsDestroyed) return;
        container = new SceneObject("Container", Object) { ActiveSelf = false };
        foreach (var _ in GetCells(default, dimensions)) tile.Copy(container);
    }

    /// <summary>Shows or hides the tiles of all cells.</summary>
    public void ShowGrid(bool active)
    {
        if (!active) preview = null;
        if (active) CreateTiles();
        container?.ActiveSelf = active;
    }
}
