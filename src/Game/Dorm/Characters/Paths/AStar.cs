namespace Kelto.DormScene;

/// <summary>Finds the shortest path between two cells with the A* algorithm.</summary>
sealed class AStar(PathFindingGrid grid)
{
    readonly PriorityQueue<int, float> open = new();
    readonly float[] costs = new float[grid.cellCount];
    readonly int[] parents = new int[grid.cellCount];

    /// <summary>Returns the cells of the path, from the start to the end; empty if there is no path. The start itself can be a blocked cell.</summary>
    public List<int> Find(int start, int goal, Func<int, bool> isBlocked)
    {
        if (start < 0 || goal < 0) return [];
        open.Clear();
        Array.Fill(costs, float.PositiveInfinity);
        (costs[start], parents[start]) = (0, -1);
        open.Enqueue(start, 0);
        while (open.TryDequeue(out var cell, out _))
        {
            if (cell == goal) return GetPath(goal);
            foreach (var neighbor in grid.GetNeighborsIndex(cell))
            {
                var cost = costs[cell] + grid.cellSize;
                if (cost >= costs[neighbor] || isBlocked(neighbor)) continue;
                (costs[neighbor], parents[neighbor]) = (cost, cell);
                open.Enqueue(neighbor, cost + Vector3.Distance(grid.GetCellCenter(neighbor), grid.GetCellCenter(goal)));
            }
        }
        return [];
    }

    List<int> GetPath(int goal)
    {
        List<int> path = [];
        for (var cell = goal; cell >= 0; cell = parents[cell]) path.Add(cell);
        path.Reverse();
        return path;
    }
}
