using Kelto.DormScene.Items.Placement;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

/// <summary>Furniture that the player is moving, together with everything on it. It floats above the cells where it would be put down.</summary>
sealed partial class MovingFurniture
{
    /// <summary>Height of the furniture above its cells, in world units.</summary>
    public const float FloatHeight = 0.34f;

    const float MoveSpeed = 90;

    readonly Item item;

    /// <summary>Position to which the player has moved the center of the furniture. It can be between cells or outside the grid.</summary>
    Vector3 requestedCenter;

    /// <summary>Smooth movement of the visible furniture: X, Y and Z of the position, and the rotation in degrees.</summary>
    DampedValue glidingTransform;
    float angle;

    /// <summary>Picks up a furniture item.</summary>
    /// <param name="point">Initial position on the grid, in world coordinates.</param>
    /// <param name="carried">Furniture on top of the item, from the lowest to the highest.</param>
    /// <param name="home">Grid, cell and direction of the item before the player picked it up; null if the item was not in the room.</param>
    public MovingFurniture(Item item, PlacementGrid grid, Vector3 point, List<Item> carried, (PlacementGrid, Cell, ItemFace)? home)
    {
        (this.item, Grid, ItemsOnTop, OriginalPosition, angle) = (item, grid, carried, home, (int)item.itemFace * 90);
        glidingTransform = new DampedValue { Value = new Vector4(point, angle) };
        MoveTo(grid, point);
    }

    public Item Item => item;

    /// <summary>Furniture on top of the moved item, from the lowest to the highest.</summary>
    public List<Item> ItemsOnTop { get; }

    /// <summary>Original grid, cell and direction; null if the furniture was not in the room.</summary>
    public (PlacementGrid Grid, Cell Cell, ItemFace Face)? OriginalPosition { get; }

    public PlacementGrid Grid { get; private set; }

    public Cell Cell { get; private set; }

    /// <summary>Result of the check whether the furniture fits at its current position.</summary>
    public FitStatus Status { get; private set; }

    /// <summary>Final rotation as Euler angles, in degrees.</summary>
    public Vector3 FinalRotation => new(0, (int)item.itemFace * 90, 0);

    /// <summary>Moves the furniture to a point on a grid.</summary>
    public void MoveTo(PlacementGrid newGrid, Vector3 point)
    {
        if (newGrid != Grid) Grid.ShowGrid(false);
        (Grid, requestedCenter) = (newGrid, point);
        if (Grid.IsWall && item.itemFace != Grid.face)
        {
            angle += Angles.Wrap(((int)Grid.face - (int)item.itemFace) * 90);
            item.itemFace = Grid.face;
        }
        FindCell();
    }

    /// <summary>Rotates the furniture, with everything on it, by 90 degrees to the right.</summary>
    public void Rotate()
    {
        RotateAll();
        FindCell();
    }

    /// <summary>Rotates the furniture back to its original direction.</summary>
    public void RotateBack()
    {
        var (wall, _, face) = OriginalPosition!.Value;
        if (wall.IsWall) item.itemFace = face;
        while (item.itemFace != face) RotateAll();
    }

    /// <summary>Call this each frame. It moves the visible furniture and colors the cells below it.</summary>
    public void UpdatePosition()
    {
        Grid.DeployPreview(Cell, item.dimensions, Status, false);
        var goal = Grid.GridToWorld(Cell, item.dimensions, Grid.GetMaxHeight(Cell, item.dimensions)) + Grid.Transform.Up * FloatHeight;
        glidingTransform.Advance(new Vector4(goal, angle), MoveSpeed, Clock.Delta);
        var current = glidingTransform.Value;
        (item.Transform.Position, item.Transform.WorldAngles) = (new Vector3(current.X, current.Y, current.Z), new Vector3(0, current.W, 0));
    }

    void RotateAll()
    {
        angle += 90;
        foreach (var part in ItemsOnTop.Prepend(item)) part.Rotate();
    }

    void FindCell()
    {
        Cell = Grid.InsideGrid(Grid.WorldToGrid(requestedCenter, item.dimensions), item.dimensions);
        if (item.preset.typeSub == FurnitureTypeSub.Door) Cell = Cell with { Y = 0 };
        Status = Grid.Fits(Cell, item);
        if (Status == FitStatus.Fits && OverlapsOtherGrid()) Status = FitStatus.Overlaps;
    }

    /// <summary>Returns true if the furniture, or something on it, would overlap furniture on another grid. Carpets never overlap other furniture.</summary>
    bool OverlapsOtherGrid()
    {
        if (Grid.property == FurnitureProperty.Carpet) return false;
        var (newGrid, rotation) = (Grid.GridToWorld(Cell, item.dimensions, Grid.GetHeight(Cell)), Angles.ToRotation(FinalRotation));
        return ItemsOnTop.Prepend(item).Any(part =>
        {
            var (box, isOwn) = (part.Get<BoxCollider>()!, part == item);
            var (at, angles) = isOwn ? (Vector3.Zero, Quaternion.Identity) : (part.Transform.LocalPosition, part.Transform.LocalRotation);
            return Physics.InBox(newGrid + Vector3.Transform(at + Vector3.Transform(box.Center, angles), rotation), box.Size, rotation * angles, PlacementSystem.FurnitureLayers)
                .Exists(other => !other.Transform.IsBelow(item.Transform) && other.Get<Item>()?.GridBelongTo is { property: not FurnitureProperty.Carpet } otherGrid && otherGrid != Grid);
        });
    }
}
