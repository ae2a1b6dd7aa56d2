using Kelto.DormScene.Items.Placement;

namespace Kelto.DormScene;

/// <summary>Finds paths around the furniture and the characters in the room.</summary>
public sealed class PathFindingSystem : IGameSystem
{
    /// <summary>Half the width of a character at its shoulders, in world units.</summary>
    public const float HalfWidth = 0.24f;

    /// <summary>Minimum distance between two characters, in world units.</summary>
    public const float MinDistance = 0.55f;

    // Height at which paths are checked for furniture, in world units. Furniture is widest there.
    const float CheckHeight = 0.36f;

    static readonly int furniture = Layers.GetMask("MovableObject1", "MovableObject2");

    readonly PathFindingGrid pathFindingGrid = new();
    readonly AStar astar;

    public PathFindingSystem()
    {
        var floor = Scenes.FindObject("FurnitureSystem/GridFloor")!.Get<PlacementGrid>()!;
        pathFindingGrid.Init(floor.Transform.Position, floor.dimensions.Y, floor.dimensions.X, floor.gridSize);
        astar = new AStar(pathFindingGrid);
        RefreshCellState();
    }

    /// <summary>Updates the walkable area after a change of the furniture.</summary>
    public void RefreshCellState() => pathFindingGrid.Refresh();

    public bool IsFree(Vector3 position) => !pathFindingGrid.IsNodeBlocked(pathFindingGrid.GetCellIndex(position));

    /// <summary>
    /// Returns true if furniture or the edge of the room is directly in front of a position, as the player sees it. Characters can walk there, but should not
    /// stay, because they would be partly hidden.
    /// </summary>
    public bool IsHidden(Vector3 position)
        => pathFindingGrid.GetCellIndex(position - Vector3.UnitZ * pathFindingGrid.cellSize) is var cellInFront && (cellInFront < 0 || pathFindingGrid.IsNodeBlocked(cellInFront));

    /// <summary>
    /// Returns all positions that can be reached from a point. For a point inside furniture, or without a point, it returns the largest region.
    /// </summary>
    public List<Vector3> GetReachablePositions(Vector3? start = null)
    {
        var region = start is { } startPosition ? pathFindingGrid.GetCellState(pathFindingGrid.GetCellIndex(startPosition)) : -1;
        if (region < 0) region = pathFindingGrid.Regions.IndexOf(pathFindingGrid.Regions.DefaultIfEmpty().Max());
        return region < 0 ? [] : [.. Enumerable.Range(0, pathFindingGrid.cellCount).Where(cell => pathFindingGrid.GetCellState(cell) == region).Select(pathFindingGrid.GetCellCenter)];
    }

    /// <summary>Returns the corners of a path, with the destination as the last one; empty if there is no path.</summary>
    /// <param name="others">Positions of other characters.</param>
    public List<Vector3> GetAStarPath(Vector3 start, Vector3 end, List<Vector3> others)
    {
        if (IsClear(start, end, others)) return [end];
        var cells = astar.Find(pathFindingGrid.GetCellIndex(start), pathFindingGrid.GetCellIndex(end), IsBlocked);
        if (cells.Count == 0) return [];

        // Remove the corners of the path that are not necessary, because the character can walk past them in a straight line.
        List<Vector3> points = [start, .. cells.Skip(1).SkipLast(1).Select(pathFindingGrid.GetCellCenter), end], path = [];
        for (var at = 0; at < points.Count - 1;)
        {
            var next = at + 1;
            while (next < points.Count - 1 && IsClear(points[at], points[next + 1], others)) next++;
            path.Add(points[next]);
            at = next;
        }
        return path;

        bool IsBlocked(int cell)
            => pathFindingGrid.IsNodeBlocked(cell) || others.Exists(other => IsNear(other, pathFindingGrid.GetCellCenter(cell)));
    }

    static bool IsNear(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a with { Y = 0 }, b with { Y = 0 }) < MinDistance * MinDistance;

    static bool IsClear(Vector3 start, Vector3 end, List<Vector3> others)
    {
        var path = (end - start) with { Y = 0 };
        foreach (var other in others)
        {
            var fraction = Math.Clamp(Vector3.Dot(other - start, path) / MathF.Max(path.LengthSquared(), 1e-6f), 0, 1);
            // Ignore another character next to the start, unless the path leads toward it.
            if (fraction > 0 && IsNear(other, start + path * fraction)) return false;
        }
        return path == Vector3.Zero || !Physics.SweepSphere(start with { Y = CheckHeight }, HalfWidth, path, path.Length(), furniture).Exists(static hit => !hit.Collider.IsTrigger);
    }
}
