using Kelto.DormScene.Items.Placement;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

/// <summary>The piece in hand: it is the piece itself, with all that stands on it, and floats over the cells that it would take.</summary>
sealed partial class HeldPiece
{
    /// <summary>How far it floats above them.</summary>
    public const float Lift = 0.34f;

    const float Pace = 90;

    readonly Item item;

    /// <summary>Where its middle is wanted on the grid, whether there is a cell or not.</summary>
    Vector3 aim;

    /// <summary>Where it is seen, and how far it has been turned.</summary>
    Glide floating;
    float angle;

    /// <param name="point">Over which one takes it in hand.</param>
    public HeldPiece(Item item, PlacementGrid grid, Vector3 point, List<Item> carried, (PlacementGrid, Cell, ItemFace)? home)
    {
        (this.item, Grid, Carried, Home, angle) = (item, grid, carried, home, (int)item.itemFace * 90);
        floating = new Glide { Value = new Vector4(point, angle) };
        MoveTo(grid, point);
    }

    public Item Item => item;

    /// <summary>What stands on it, the lowest first.</summary>
    public List<Item> Carried { get; }

    /// <summary>Where it stood before; null for one that comes from the storage.</summary>
    public (PlacementGrid Grid, Cell Cell, ItemFace Face)? Home { get; }

    public PlacementGrid Grid { get; private set; }

    public Cell Cell { get; private set; }

    /// <summary>Whether it can stand where it is.</summary>
    public FitStatus Status { get; private set; }

    /// <summary>How it will stand.</summary>
    public Vector3 Stance => new(0, (int)item.itemFace * 90, 0);

    /// <summary>Moves it over a point of a grid.</summary>
    public void MoveTo(PlacementGrid place, Vector3 point)
    {
        if (place != Grid) Grid.ShowGrid(false);
        (Grid, aim) = (place, point);
        if (Grid.IsWall && item.itemFace != Grid.face)
        {
            angle += Angles.Wrap(((int)Grid.face - (int)item.itemFace) * 90);
            item.itemFace = Grid.face;
        }
        FindCell();
    }

    /// <summary>Turns it a quarter to the right, with all that stands on it.</summary>
    public void Turn()
    {
        TurnAll();
        FindCell();
    }

    /// <summary>Turns it as it stood before.</summary>
    public void TurnHome()
    {
        var (wall, _, face) = Home!.Value;
        if (wall.IsWall) item.itemFace = face;
        while (item.itemFace != face) TurnAll();
    }

    /// <summary>Each frame: it goes after where it is wanted, and its cells say at once whether it fits.</summary>
    public void Float()
    {
        Grid.DeployPreview(Cell, item.dimensions, Status, false);
        var goal = Grid.GridToWorld(Cell, item.dimensions, Grid.HeightUnder(Cell, item.dimensions)) + Grid.Transform.Up * Lift;
        floating.Advance(new Vector4(goal, angle), Pace, Clock.Delta);
        var now = floating.Value;
        (item.Transform.Position, item.Transform.WorldAngles) = (new Vector3(now.X, now.Y, now.Z), new Vector3(0, now.W, 0));
    }

    void TurnAll()
    {
        angle += 90;
        foreach (var piece in Carried.Prepend(item)) piece.Turn();
    }

    void FindCell()
    {
        Cell = Grid.InsideGrid(Grid.WorldToGrid(aim, item.dimensions), item.dimensions);
        if (item.preset.typeSub == FurnitureTypeSub.Door) Cell = Cell with { Y = 0 };
        Status = Grid.Fits(Cell, item);
        if (Status == FitStatus.Fits && Touches()) Status = FitStatus.Overlaps;
    }

    /// <summary>Whether it, or something on it, would reach into a piece of another grid. Carpets reach nobody.</summary>
    bool Touches()
    {
        if (Grid.property == FurnitureProperty.Carpet) return false;
        var (place, turn) = (Grid.GridToWorld(Cell, item.dimensions, Grid.HeightAt(Cell)), Angles.ToRotation(Stance));
        return Carried.Prepend(item).Any(piece =>
        {
            var (box, isOwn) = (piece.Get<BoxCollider>()!, piece == item);
            var (at, angles) = isOwn ? (Vector3.Zero, Quaternion.Identity) : (piece.Transform.LocalPosition, piece.Transform.LocalRotation);
            return Physics.InBox(place + Vector3.Transform(at + Vector3.Transform(box.Center, angles), turn), box.Size, turn * angles, PlacementSystem.Pieces)
                .Exists(other => !other.Transform.IsBelow(item.Transform) && other.Get<Item>()?.GridBelongTo is { property: not FurnitureProperty.Carpet } theirs && theirs != Grid);
        });
    }
}
