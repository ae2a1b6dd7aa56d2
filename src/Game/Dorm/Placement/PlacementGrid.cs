namespace Kelto.DormScene.Items.Placement;

/// <summary>
/// Square cells on the floor or on a wall of the room, each with the pieces that stand on it, the lowest first. Columns run along its x, rows along
/// its z, and what stands there rises along its y; its first cell lies at its own place.
/// </summary>
public sealed partial class PlacementGrid : Component
{
    /// <summary>Columns and rows.</summary>
    [Authored] public Cell dimensions;

    /// <summary>The length of a cell.</summary>
    [Authored] public float gridSize = 0.5f;

    /// <summary>How high one step of height is, in cells.</summary>
    [Authored] public float stackUnit = 0.2f;

    /// <summary>How many pieces can stand on each other.</summary>
    [Authored] public int maxStackLayer = 3;

    /// <summary>What belongs there.</summary>
    [Authored] public FurnitureProperty property;

    /// <summary>How what hangs there is turned; elsewhere players turn it.</summary>
    [Authored] public ItemFace face = ItemFace.back;

    List<Item>[,] stacks = new List<Item>[0, 0];

    /// <summary>Where the wall takes pieces, row by row.</summary>
    bool[] openCells = [];

    public bool IsWall => property == FurnitureProperty.WallObject;

    /// <summary>The first cell of a footprint around a point.</summary>
    public Cell WorldToGrid(Vector3 worldLocation, Cell sizeOffset)
    {
        var local = Transform.ToLocal(worldLocation) / gridSize;
        return new Cell(Near(local.X, sizeOffset.X, dimensions.X), Near(local.Z, sizeOffset.Y, dimensions.Y));

        static int Near(float middle, int size, int count) => Math.Clamp((int)MathF.Round(middle - size / 2f), 0, count - 1);
    }

    /// <summary>The middle of a footprint, so many steps above the grid.</summary>
    public Vector3 GridToWorld(Cell gridPosition, Cell sizeOffset, int height = 0)
        => Transform.ToWorld(new Vector3(gridPosition.X + sizeOffset.X / 2f, 0, gridPosition.Y + sizeOffset.Y / 2f) * gridSize) + RiseOf(height);

    /// <summary>The way up by so many steps.</summary>
    public Vector3 RiseOf(int height) => Transform.Up * (height * stackUnit * gridSize);

    public Vector3 CenterWPos() => GridToWorld(new Cell(dimensions.X / 2, dimensions.Y / 2), new Cell(1, 1));

    /// <summary>Moves a footprint into the grid.</summary>
    public Cell InsideGrid(Cell pos, Cell offset)
        => new(Math.Max(Math.Min(pos.X, dimensions.X - offset.X), 0), Math.Max(Math.Min(pos.Y, dimensions.Y - offset.Y), 0));

    /// <summary>Where a ray meets the side of the grid on which things stand; null beside it.</summary>
    public Vector3? Meet(Ray ray)
    {
        var slope = Vector3.Dot(ray.Direction, Transform.Up);
        if (slope >= 0) return null;
        var point = ray.At(Vector3.Dot(Transform.Position - ray.Origin, Transform.Up) / slope);
        var place = Transform.ToLocal(point) / gridSize;
        return place.X >= 0 && place.X <= dimensions.X && place.Z >= 0 && place.Z <= dimensions.Y ? point : null;
    }

    public FitStatus Fits(Cell gridPos, Item item)
    {
        var size = item.dimensions;
        if (item.preset.property != property || !Holds(gridPos, size)) return FitStatus.OutOfBounds;
        if (gridPos.Y > 0 && item.preset.typeSub == FurnitureTypeSub.Door) return FitStatus.OutOfBounds;

        var (height, below) = (HeightAt(gridPos), TopAt(gridPos));
        var cells = CellsOf(gridPos, size);
        if (cells.Any(cell => HeightAt(cell) != height || StackAt(cell).Count >= maxStackLayer)) return FitStatus.NotEqualHeight;
        if (cells.Any(cell => !IsOpen(cell))) return FitStatus.Overlaps;
        if (cells.Any(cell => TopAt(cell) != below)) return FitStatus.NotSameBaseObj;
        return below?.preset.properLayer >= item.preset.properLayer ? FitStatus.NotProperLayer : FitStatus.Fits;
    }

    /// <summary>How high the pieces on a cell are together, in steps.</summary>
    public int HeightAt(Cell cell) => StackAt(cell).Sum(static item => item.gridHeight);

    /// <summary>How high the tops of all that stands there are, the highest first.</summary>
    public IEnumerable<int> Tops => CellsOf(default, dimensions).Select(HeightAt).Where(static height => height > 0).Distinct().OrderDescending();

    /// <summary>The nearest place for a piece on a top so high; null where that has no room, or the point does not lie over one.</summary>
    public Cell? FindPlaceOn(int height, Vector3 point, Item item)
    {
        if (HeightAt(WorldToGrid(point, new Cell(1, 1))) != height) return null;
        var (x, y) = WorldToGrid(point, item.dimensions);
        return CellsOf(new Cell(x - 1, y - 1), new Cell(3, 3)).Where(cell => Fits(cell, item) == FitStatus.Fits && HeightAt(cell) == height)
            .Select(static cell => (Cell?)cell).MinBy(cell => Vector3.Distance(GridToWorld(cell!.Value, item.dimensions), point));
    }

    /// <summary>The highest cell of a footprint, in steps.</summary>
    public int HeightUnder(Cell gridPos, Cell size) => CellsOf(gridPos, size).Max(HeightAt);

    public void Occupy(Item item)
    {
        foreach (var cell in CellsOf(item.gridPosition, item.dimensions)) StackAt(cell).Add(item);
    }

    public void Clear(Item item)
    {
        foreach (var cell in CellsOf(item.gridPosition, item.dimensions)) StackAt(cell).Remove(item);
    }

    /// <summary>What stands on a piece, the lowest first.</summary>
    public List<Item> FindAbove(Item item) => [.. CellsOf(item.gridPosition, item.dimensions).SelectMany(cell => StackAt(cell).SkipWhile(other => other != item).Skip(1))
        .Distinct().OrderBy(static above => above.stackLayer)];

    /// <summary>Sets where pieces may hang, row by row, and finds those that no longer can.</summary>
    public List<Item> AssignStackBase(bool[] stackBase)
    {
        openCells = stackBase;
        return [.. CellsOf(default, dimensions).Where((_, index) => !openCells[index]).SelectMany(StackAt).Distinct()];
    }

    /// <summary>Whether furniture stands on a cell.</summary>
    public bool isOccupy(Cell gridPos) => StackAt(gridPos).Count > 0;

    /// <summary>The lowest piece on a cell.</summary>
    public SceneObject? GetObjOnGrid(Cell gridPos) => StackAt(gridPos).FirstOrDefault()?.Object;

    /// <summary>The middles of all free places of a size.</summary>
    public List<Vector3> GetUnDeployedGridPos(Cell size) => [.. CellsOf(default, new Cell(dimensions.X - size.X + 1, dimensions.Y - size.Y + 1))
        .Where(first => !CellsOf(first, size).Any(isOccupy)).Select(first => GridToWorld(first, size))];

    internal static IEnumerable<Cell> CellsOf(Cell first, Cell size)
    {
        for (var row = 0; row < size.Y; row++)
            for (var column = 0; column < size.X; column++) yield return new Cell(first.X + column, first.Y + row);
    }

    protected override void OnCreated()
    {
        stacks = new List<Item>[dimensions.X, dimensions.Y];
        foreach (var cell in CellsOf(default, dimensions)) stacks[cell.X, cell.Y] = [];
        openCells = [.. Enumerable.Repeat(true, dimensions.X * dimensions.Y)];
    }

    bool Holds(Cell first, Cell size) => first.X >= 0 && first.Y >= 0 && first.X + size.X <= dimensions.X && first.Y + size.Y <= dimensions.Y;

    bool IsOpen(Cell cell) => TopAt(cell) is { } below ? below.Carries(cell) : openCells[cell.Y * dimensions.X + cell.X];

    Item? TopAt(Cell cell) => StackAt(cell).LastOrDefault();

    List<Item> StackAt(Cell cell) => stacks[cell.X, cell.Y];
}
