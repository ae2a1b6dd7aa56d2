namespace Kelto.DormScene;

/// <summary>
/// Grid of the walkable area. The state of a cell is the number of its region, or negative if furniture blocks the cell. A region consists of all cells that
/// are connected.
/// </summary>
sealed class PathFindingGrid : BaseGrid
{
    // Height range that furniture must not block, in world units. Characters step over carpets and thresholds.
    const float MinHeight = 0.12f, MaxHeight = 1;

    static readonly int furniture = Layers.GetMask("MovableObject1", "MovableObject2");

    /// <summary>Number of cells in each region. A region consists of connected cells that furniture does not block.</summary>
    public List<int> Regions { get; } = [];

    public bool IsNodeBlocked(int index) => GetCellState(index) < 0;

    /// <summary>Updates the grid after a change of the furniture.</summary>
    public void Refresh()
    {
        var space = new Vector3(cellSize * 0.9f, MaxHeight - MinHeight, cellSize * 0.9f);
        for (var index = 0; index < cellCount; index++)
        {
            var middle = GetCellCenter(index) with { Y = (MinHeight + MaxHeight) / 2 };
            SetCellState(index, Physics.InBox(middle, space, Quaternion.Identity, furniture).Exists(static collider => !collider.IsTrigger) ? -1 : int.MaxValue);
        }
        Regions.Clear();
        for (var index = 0; index < cellCount; index++)
            if (GetCellState(index) == int.MaxValue) Regions.Add(FillRegion(index, Regions.Count));
    }

    /// <summary>Returns the indexes of the four neighboring cells: to the left, behind, to the right and in front.</summary>
    public IEnumerable<int> GetNeighborsIndex(int index)
    {
        var (column, row) = (GetColumn(index), GetRow(index));
        if (column > 0) yield return index - 1;
        if (row < numRows - 1) yield return index + numColumns;
        if (column < numColumns - 1) yield return index + 1;
        if (row > 0) yield return index - numColumns;
    }

    int FillRegion(int first, int region)
    {
        var (count, open) = (0, new Stack<int>([first]));
        SetCellState(first, region);
        while (open.TryPop(out var index))
        {
            count++;
            foreach (var neighbor in GetNeighborsIndex(index))
            {
                if (GetCellState(neighbor) != int.MaxValue) continue;
                SetCellState(neighbor, region);
                open.Push(neighbor);
            }
        }
        return count;
    }
}
