namespace Kelto.DormScene.Items.Placement;

// What is seen of the grid.
public sealed partial class PlacementGrid
{
    /// <summary>Farther away from what is in hand, no cell is seen.</summary>
    const float Sight = 16;

    /// <summary>Above the carpets.</summary>
    const float TileHeight = 0.06f;

    /// <summary>Copied for each cell when the grid is first seen.</summary>
    [Authored] public SceneObject tile = null!;

    SceneObject? container;
    (Cell, Cell, FitStatus, bool)? preview;

    /// <summary>Shows whether something can stand on a footprint.</summary>
    /// <param name="SBDragMode">Only the footprint is seen, as when somebody is carried over it.</param>
    public void DeployPreview(Cell gridPos, Cell size, FitStatus fit, bool SBDragMode)
    {
        ShowGrid(true);
        if (preview == (gridPos, size, fit, SBDragMode)) return;
        preview = (gridPos, size, fit, SBDragMode);
        var (middle, height) = (new Vector2(gridPos.X, gridPos.Y) + new Vector2(size.X, size.Y) / 2, SBDragMode ? 0 : HeightUnder(gridPos, size));
        foreach (var (cell, child) in CellsOf(default, dimensions).Zip(container!.Transform.Children))
        {
            var isBelow = cell.X >= gridPos.X && cell.X < gridPos.X + size.X && cell.Y >= gridPos.Y && cell.Y < gridPos.Y + size.Y;
            var tile = child.Object.Get<PlacementTile>()!;
            child.Position = GridToWorld(cell, new Cell(1, 1), isBelow ? height : 0) + Transform.Up * TileHeight;
            if (isBelow) tile.Show(fit == FitStatus.Fits ? tile.fits : tile.no, 1);
            else tile.Show(isOccupy(cell) ? tile.taken : tile.free, SBDragMode ? 0 : Math.Max(0, 1 - Vector2.Distance(middle, new Vector2(cell.X + 0.5f, cell.Y + 0.5f)) / Sight));
        }
    }

    /// <summary>Takes too long for the moment in which a piece is picked up.</summary>
    public void MakeTiles()
    {
        if (container is not null || this == null) return;
        container = new SceneObject("Container", Object) { ActiveSelf = false };
        foreach (var _ in CellsOf(default, dimensions)) tile.Copy(container);
    }

    /// <summary>Shows or hides all cells.</summary>
    public void ShowGrid(bool active)
    {
        if (!active) preview = null;
        if (active) MakeTiles();
        container?.ActiveSelf = active;
    }
}
