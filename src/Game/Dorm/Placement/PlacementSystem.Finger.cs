using Kelto.DormScene.Items.Placement;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

// What a finger on the room means: a tap takes a piece in hand, and that follows the finger.
public sealed partial class PlacementSystem
{
    /// <summary>In pixels: whoever moves the finger farther does not mean the piece under it.</summary>
    const float LongestTap = 40;

    Item? pressed;
    Vector2 pressedAt;

    /// <summary>Where the finger holds the piece, seen from where that would stand; null while it does not.</summary>
    Vector3? held;

    /// <summary>Whether the finger moves the piece, and not the view.</summary>
    public bool bModifyGhosthit => held is not null;

    /// <summary>While the hand is empty.</summary>
    void WatchTaps()
    {
        if (Input.Touches is not [var touch]) pressed = null;
        else if (touch.Phase == TouchPhase.Began) (pressed, pressedAt) = (CatchItem(touch.Position), touch.Position);
        else if (touch.Phase == TouchPhase.Ended && pressed is { } item && Vector2.Distance(pressedAt, touch.Position) <= LongestTap && CatchItem(touch.Position) == item) PickUp(item);
    }

    /// <summary>The piece that is seen at a pixel.</summary>
    static Item? CatchItem(Vector2 pixel) => Hits.First(pixel) is null ? Physics.Cast(Camera.Main!.ScreenToRay(pixel), layers: pieces)?.Object.Get<Item>() : null;

    /// <summary>While there is a piece in it.</summary>
    void Drag()
    {
        if (Input.Touches is not [var touch])
        {
            held = null;
            return;
        }
        var ray = Camera.Main!.ScreenToRay(touch.Position);
        if (touch.Phase == TouchPhase.Began) (held, pressedAt) = (Hits.First(touch.Position) is null ? TakeHold(ray) : null, touch.Position);
        // A quick finger may have moved on in the frame in which it lets go.
        if (held is not null && touch.Position != pressedAt) Follow(ray);
    }

    Vector3? TakeHold(Ray ray)
    {
        foreach (var hit in Physics.CastAll(ray, layers: pieces))
            if (hit.Object.Transform.IsBelow(HeldItem!.Transform)) return hit.Point - aim - RiseTo(grid.HeightUnder(cell, HeldItem.dimensions));
        return null;
    }

    /// <summary>The piece keeps to the finger where that has taken hold. Over a table it finds the nearest free place there, and not the floor behind.</summary>
    void Follow(Ray ray)
    {
        if (grid.IsWall && FindWall(ray) is var (wall, point) && wall != grid)
        {
            held = wall.Transform.Up * -Lift;
            MoveTo(wall, point);
            return;
        }
        var up = grid.Transform.Up;
        var slope = Vector3.Dot(ray.Direction, up);
        if (slope >= -0.001f) return;
        var onTop = grid.Tops.Select(height => grid.FindPlaceOn(height, AimAt(height), HeldItem!)).FirstOrDefault(static place => place is not null);
        MoveTo(grid, onTop is { } first ? grid.GridToWorld(first, HeldItem!.dimensions) : AimAt(0));

        Vector3 AimAt(int height)
        {
            var hold = held!.Value + RiseTo(height);
            return ray.At(Vector3.Dot(aim + hold - ray.Origin, up) / slope) - hold;
        }
    }

    /// <summary>How far from the grid a piece is that seems to be in its place: over the floor it floats, but on a table it belongs where its foot is seen.</summary>
    Vector3 RiseTo(int height) => height > 0 ? grid.RiseOf(height) : grid.Transform.Up * Lift;

    /// <summary>The wall that is seen there.</summary>
    (PlacementGrid Wall, Vector3 Point)? FindWall(Ray ray)
    {
        foreach (var wall in grids)
            if (wall.IsWall && wall.Meet(ray) is { } point) return (wall, point);
        return null;
    }
}
