using Kelto.DormScene.Items.Placement;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

// How it follows a finger.
sealed partial class HeldPiece
{
    /// <summary>Where the finger holds it, seen from where it would stand; null while it does not.</summary>
    Vector3? hold;

    /// <summary>Whether the finger moves it, and not the view.</summary>
    public bool IsHeld => hold is not null;

    /// <summary>The finger takes hold of it by its middle, wherever it is seen.</summary>
    public void HoldMiddle() => hold = item.Transform.ToWorld(item.Get<BoxCollider>()!.Center) - item.Transform.Position;

    /// <summary>The finger takes hold of it where that touches it, if it does.</summary>
    public void TakeHold(Ray ray)
    {
        Release();
        foreach (var hit in Physics.CastAll(ray, layers: PlacementSystem.Pieces))
        {
            if (!hit.Object.Transform.IsBelow(item.Transform)) continue;
            hold = hit.Point - aim - RiseTo(Grid.HeightUnder(Cell, item.dimensions));
            return;
        }
    }

    public void Release() => hold = null;

    /// <summary>It keeps to the finger where that has taken hold. Over a table it finds the nearest free place there, and not the floor behind.</summary>
    /// <param name="grids">Where it can go. From wall to wall it changes by itself.</param>
    public void Follow(Ray ray, List<PlacementGrid> grids)
    {
        if (Grid.IsWall && FindWall(ray, grids) is var (wall, point) && wall != Grid)
        {
            hold = wall.Transform.Up * -Lift;
            MoveTo(wall, point);
            return;
        }
        var up = Grid.Transform.Up;
        var slope = Vector3.Dot(ray.Direction, up);
        if (slope >= -0.001f) return;
        var onTop = Grid.Tops.Select(height => Grid.FindPlaceOn(height, AimAt(height), item)).FirstOrDefault(static place => place is not null);
        MoveTo(Grid, onTop is { } first ? Grid.GridToWorld(first, item.dimensions) : AimAt(0));

        Vector3 AimAt(int height)
        {
            var held = hold!.Value + RiseTo(height);
            return ray.At(Vector3.Dot(aim + held - ray.Origin, up) / slope) - held;
        }
    }

    /// <summary>How far from the grid a piece is that seems to be in its place: over the floor it floats, but on a table it belongs where its foot is seen.</summary>
    Vector3 RiseTo(int height) => height > 0 ? Grid.RiseOf(height) : Grid.Transform.Up * Lift;

    /// <summary>The wall that is seen there.</summary>
    static (PlacementGrid Wall, Vector3 Point)? FindWall(Ray ray, List<PlacementGrid> grids)
    {
        foreach (var wall in grids)
            if (wall.IsWall && wall.Meet(ray) is { } point) return (wall, point);
        return null;
    }
}
