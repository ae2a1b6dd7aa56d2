using Kelto.DormScene.Items.Placement;

namespace Kelto.DormScene;

/// <summary>Knows where one can walk in the room, and finds ways round the furniture and round whoever stands there.</summary>
public sealed class PathFindingSystem : IGameSystem
{
    /// <summary>How far from the middle of a person her shoulders reach.</summary>
    public const float Width = 0.24f;

    /// <summary>How near to each other two can stand.</summary>
    public const float Apart = 0.55f;

    // At the height of the knees, where furniture is widest.
    const float Knees = 0.36f;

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

    /// <summary>Takes note of what stands in the room now.</summary>
    public void RefreshCellState() => pathFindingGrid.Refresh();

    public bool IsFree(Vector3 place) => !pathFindingGrid.IsNodeBlocked(pathFindingGrid.GetCellIndex(place));

    /// <summary>Whether something stands right before it, as on the veranda before the first row. One can go there, but who stays there seems to stand in it.</summary>
    public bool IsHidden(Vector3 place)
        => pathFindingGrid.GetCellIndex(place - Vector3.UnitZ * pathFindingGrid.cellSize) is var before && (before < 0 || pathFindingGrid.IsNodeBlocked(before));

    /// <summary>All places that one can get to from there; from inside of a piece of furniture, or from nowhere, those of the largest part of the room.</summary>
    public List<Vector3> GetPlaces(Vector3? from = null)
    {
        var region = from is { } place ? pathFindingGrid.GetCellState(pathFindingGrid.GetCellIndex(place)) : -1;
        if (region < 0) region = pathFindingGrid.Regions.IndexOf(pathFindingGrid.Regions.DefaultIfEmpty().Max());
        return region < 0 ? [] : [.. Enumerable.Range(0, pathFindingGrid.cellCount).Where(cell => pathFindingGrid.GetCellState(cell) == region).Select(pathFindingGrid.GetCellCenter)];
    }

    /// <summary>The corners of the way to a place, which comes last; empty where there is none.</summary>
    /// <param name="people">Where others stand.</param>
    public List<Vector3> GetAStarPath(Vector3 start, Vector3 end, List<Vector3> people)
    {
        if (IsClear(start, end, people)) return [end];
        var cells = astar.Find(pathFindingGrid.GetCellIndex(start), pathFindingGrid.GetCellIndex(end), IsBlocked);
        if (cells.Count == 0) return [];

        // From each corner as far as it goes straight on.
        List<Vector3> points = [start, .. cells.Skip(1).SkipLast(1).Select(pathFindingGrid.GetCellCenter), end], way = [];
        for (var at = 0; at < points.Count - 1;)
        {
            var next = at + 1;
            while (next < points.Count - 1 && IsClear(points[at], points[next + 1], people)) next++;
            way.Add(points[next]);
            at = next;
        }
        return way;

        bool IsBlocked(int cell)
            => pathFindingGrid.IsNodeBlocked(cell) || people.Exists(person => IsNear(person, pathFindingGrid.GetCellCenter(cell)));
    }

    static bool IsNear(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a with { Y = 0 }, b with { Y = 0 }) < Apart * Apart;

    static bool IsClear(Vector3 start, Vector3 end, List<Vector3> people)
    {
        var way = (end - start) with { Y = 0 };
        foreach (var person in people)
        {
            var share = Math.Clamp(Vector3.Dot(person - start, way) / MathF.Max(way.LengthSquared(), 1e-6f), 0, 1);
            // Whom she stands beside already is only in her way where she goes toward her.
            if (share > 0 && IsNear(person, start + way * share)) return false;
        }
        return way == Vector3.Zero || !Physics.SweepSphere(start with { Y = Knees }, Width, way, way.Length(), furniture).Exists(static hit => !hit.Collider.IsTrigger);
    }
}
