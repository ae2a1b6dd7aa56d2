namespace Kelto.DormScene.Items.Placement;

/// <summary>
/// Grid of square cells on the floor or on a wall, with the furniture on each cell. In local coordinates, columns run along X and rows along Z, and the
/// furniture stands upward along Y. The first cell begins at the object's position.
/// </summary>
public sealed partial class PlacementGrid : Component
{
    /// <summary>Number of columns (X) and rows (Y) of the grid.</summary>
    [Authored] public Cell dimensions;

    /// <summary>Side length of a cell, in world units.</summary>
    [Authored] public float gridSize = 0.5f;

    /// <summary>
    /// Unit for the heights of furniture, as a fraction of <see cref="gridSize"/>. The height of each furniture item is a whole number of these steps.
    /// </summary>
    [Authored] public float stackUnit = 0.2f;

    /// <summary>Maximum number of furniture items on top of each other.</summary>
    [Authored] public int maxStackLayer = 3;

    /// <summary>Type of furniture that this grid accepts.</summary>
    [Authored] public FurnitureProperty property;

    /// <summary>Direction in which the furniture on this wall faces. A floor does not use this value, because the player can rotate furniture there.</summary>
    [Authored] public ItemFace face = ItemFace.back;

    List<Item>[,] stacks = new List<Item>[0, 0];

    /// <summary>True for each cell of the wall on which furniture can hang, row by row.</summary>
    bool[] openCells = [];

    public bool IsWall => property == FurnitureProperty.WallObject;

    /// <summary>
    /// Finds the cells that an object covers if its center is as near as possible to a point. Returns the one with the lowest column and row.
    /// </summary>
    /// <param name="sizeOffset">Number of columns and rows of the object.</param>
    public Cell WorldToGrid(Vector3 worldLocation, Cell sizeOffset)
    {
        var local = Transform.ToLocal(worldLocation) / gridSize;
        return new Cell(GetFirst(local.X, sizeOffset.X, dimensions.X), GetFirst(local.Z, sizeOffset.Y, dimensions.Y));

        static int GetFirst(float middle, int size, int count) => Math.Clamp((int)MathF.Round(middle - size / 2f), 0, count - 1);
    }

    /// <summary>Returns the center of an object on the grid.</summary>
    /// <param name="gridPosition">Of the cells that the object covers, the one with the lowest column and row.</param>
    /// <param name="sizeOffset">Number of columns and rows of the object.</param>
    /// <param name="height">Height above the grid, in steps of <see cref="stackUnit"/>.</param>
    public Vector3 GridToWorld(Cell gridPosition, Cell sizeOffset, int height = 0)
        => Transform.ToWorld(new Vector3(gridPosition.X + sizeOffset.X / 2f, 0, gridPosition.Y + sizeOffset.Y / 2f) * gridSize) + GetHeightVector(height);

    /// <summary>Returns the vector from the grid up to a height. The height is measured in steps of <see cref="stackUnit"/>.</summary>
    public Vector3 GetHeightVector(int height) => Transform.Up * (height * stackUnit * gridSize);

    public Vector3 CenterWPos() => GridToWorld(new Cell(dimensions.X / 2, dimensions.Y / 2), new Cell(1, 1));

    /// <summary>Moves an object that extends beyond the edge of the grid back inside. Returns its new position.</summary>
    /// <param name="pos">Of the cells that the object covers, the one with the lowest column and row.</param>
    /// <param name="offset">Number of columns and rows of the object.</param>
    public Cell InsideGrid(Cell pos, Cell offset)
        => new(Math.Max(Math.Min(pos.X, dimensions.X - offset.X), 0), Math.Max(Math.Min(pos.Y, dimensions.Y - offset.Y), 0));

    /// <summary>Returns the point where a ray hits the grid from the room's side; null if it misses the grid.</summary>
    public Vector3? Intersect(Ray ray)
    {
        var slope = Vector3.Dot(ray.Direction, Transform.Up);
        if (slope >= 0) return null;
        var point = ray.At(Vector3.Dot(Transform.Position - ray.Origin, Transform.Up) / slope);
        var local = Transform.ToLocal(point) / gridSize;
        return local.X >= 0 && local.X <= dimensions.X && local.Z >= 0 && local.Z <= dimensions.Y ? point : null;
    }

    public FitStatus Fits(Cell gridPos, Item item)
    {
        var size = item.dimensions;
        if (item.preset.property != property || !Contains(gridPos, size)) return FitStatus.OutOfBounds;
        if (gridPos.Y > 0 && item.preset.typeSub == FurnitureTypeSub.Door) return FitStatus.OutOfBounds;

        var (height, below) = (GetHeight(gridPos), GetTopItem(gridPos));
        var cells = GetCells(gridPos, size);
        if (cells.Any(cell => GetHeight(cell) != height || GetStack(cell).Count >= maxStackLayer)) return FitStatus.NotEqualHeight;
        if (cells.Any(cell => !IsOpen(cell))) return FitStatus.Overlaps;
        if (cells.Any(cell => GetTopItem(cell) != below)) return FitStatus.NotSameBaseObj;
        return below?.preset.properLayer >= item.preset.properLayer ? FitStatus.NotProperLayer : FitStatus.Fits;
    }

    /// <summary>Returns the total height of the furniture on a cell, in steps of <see cref="stackUnit"/>.</summary>
    public int GetHeight(Cell cell) => GetStack(cell).Sum(static item => item.gridHeight);

    /// <summary>
    /// Heights of all surfaces on which furniture can stand, from the highest to the lowest, in steps of <see cref="stackUnit"/>. The floor is not included.
    /// </summary>
    public IEnumerable<int> SurfaceHeights => GetCells(default, dimensions).Select(GetHeight).Where(static height => height > 0).Distinct().OrderDescending();

    /// <summary>
    /// Returns the nearest cell where an item fits on a surface of this height. Returns null if there is none, or if the point is not above such a surface.
    /// </summary>
    public Cell? FindPositionOnSurface(int height, Vector3 point, Item item)
    {
        if (GetHeight(WorldToGrid(point, new Cell(1, 1))) != height) return null;
        var (x, y) = WorldToGrid(point, item.dimensions);
        return GetCells(new Cell(x - 1, y - 1), new Cell(3, 3)).Where(cell => Fits(cell, item) == FitStatus.Fits && GetHeight(cell) == height)
            .Select(static cell => (Cell?)cell).MinBy(cell => Vector3.Distance(GridToWorld(cell!.Value, item.dimensions), point));
    }

    /// <summary>Returns the height of the highest furniture below an object, in steps of <see cref="stackUnit"/>.</summary>
    public int GetMaxHeight(Cell gridPos, Cell size) => GetCells(gridPos, size).Max(GetHeight);

    public void Occupy(Item item)
    {
        foreach (var cell in GetCells(item.gridPosition, item.dimensions)) GetStack(cell).Add(item);
    }

    public void Clear(Item item)
    {
        foreach (var cell in GetCells(item.gridPosition, item.dimensions)) GetStack(cell).Remove(item);
    }

    /// <summary>Returns all furniture on top of an item, from the lowest to the highest.</summary>
    public List<Item> FindItemsOnTop(Item item) => [.. GetCells(item.gridPosition, item.dimensions).SelectMany(cell => GetStack(cell).SkipWhile(other => other != item).Skip(1))
        .Distinct().OrderBy(static top => top.stackLayer)];

    /// <summary>Sets the cells of the wall on which furniture can hang, row by row. Returns the furniture that must be removed from the other cells.</summary>
    public List<Item> AssignStackBase(bool[] stackBase)
    {
        openCells = stackBase;
        return [.. GetCells(default, dimensions).Where((_, index) => !openCells[index]).SelectMany(GetStack).Distinct()];
    }

    /// <summary>Returns true if there is furniture on a cell.</summary>
    public bool isOccupy(Cell gridPos) => GetStack(gridPos).Count > 0;

    /// <summary>Returns the lowest furniture on a cell; null if it is empty.</summary>
    public SceneObject? GetObjOnGrid(Cell gridPos) => GetStack(gridPos).FirstOrDefault()?.Object;

    /// <summary>Returns the centers of all free areas of this size.</summary>
    public List<Vector3> GetUnDeployedGridPos(Cell size) => [.. GetCells(default, new Cell(dimensions.X - size.X + 1, dimensions.Y - size.Y + 1))
        .Where(first => !GetCells(first, size).Any(isOccupy)).Select(first => GridToWorld(first, size))];

    internal static IEnumerable<Cell> GetCells(Cell first, Cell size)
    {
        for (var row = 0; row < size.Y; row++)
            for (var column = 0; column < size.X; column++) yield return new Cell(first.X + column, first.Y + row);
    }

    protected override void OnCreated()
    {
        stacks = new List<Item>[dimensions.X, dimensions.Y];
        foreach (var cell in GetCells(default, dimensions)) stacks[cell.X, cell.Y] = [];
        openCells = [.. Enumerable.Repeat(true, dimensions.X * dimensions.Y)];
    }

    bool Contains(Cell first, Cell size) => first.X >= 0 && first.Y >= 0 && first.X + size.X <= dimensions.X && first.Y + size.Y <= dimensions.Y;

    bool IsOpen(Cell cell) => GetTopItem(cell) is { } below ? below.CanCarryAt(cell) : openCells[cell.Y * dimensions.X + cell.X];

    Item? GetTopItem(Cell cell) => GetStack(cell).LastOrDefault();

    List<Item> GetStack(Cell cell) => stacks[cell.X, cell.Y];
}
