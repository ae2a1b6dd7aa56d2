namespace Kelto.DormScene;

/// <summary>Where one can walk: a cell in which something stands is below 0, all others have the number of the region that they form together.</summary>
sealed class PathFindingGrid : BaseGrid
{
    // A person without her feet, which step over carpets and thresholds.
    const float Lowest = 0.12f, Highest = 1;

    static readonly int furniture = Layers.GetMask("MovableObject1", "MovableObject2");

    /// <summary>How many cells each region has.</summary>
    public List<int> Regions { get; } = [];

    public bool IsNodeBlocked(int index) => GetCellState(index) < 0;

    /// <summary>Takes note of what stands in the room now.</summary>
    public void Refresh()
    {
        var space = new Vector3(cellSize * 0.9f, Highest - Lowest, cellSize * 0.9f);
        for (var index = 0; index < cellCount; index++)
        {
            var middle = GetCellCenter(index) with { Y = (Lowest + Highest) / 2 };
            SetCellState(index, Physics.InBox(middle, space, Quaternion.Identity, furniture).Exists(static piece => !piece.IsTrigger) ? -1 : int.MaxValue);
        }
        Regions.Clear();
        for (var index = 0; index < cellCount; index++)
            if (GetCellState(index) == int.MaxValue) Regions.Add(Fill(index, Regions.Count));
    }

    /// <summary>Those to the left, behind, to the right and before it.</summary>
    public IEnumerable<int> GetNeighborsIndex(int index)
    {
        var (column, row) = (GetColumn(index), GetRow(index));
        if (column > 0) yield return index - 1;
        if (row < numRows - 1) yield return index + numColumns;
        if (column < numColumns - 1) yield return index + 1;
        if (row > 0) yield return index - numColumns;
    }

    int Fill(int first, int region)
    {
        var (count, open) = (0, new Stack<int>([first]));
        SetCellState(first, region);
        while (open.TryPop(out var index))
        {
            count++;
            foreach (var next in GetNeighborsIndex(index))
            {
                if (GetCellState(next) != int.MaxValue) continue;
                SetCellState(next, region);
                open.Push(next);
            }
        }
        return count;
    }
}
