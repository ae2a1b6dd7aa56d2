using Kelto.DormScene.Items.Placement;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

// Moves the furniture with the pointer.
sealed partial class MovingFurniture
{
    /// <summary>Vector from the furniture's position to the point that the player has grabbed; null while the player is not dragging it.</summary>
    Vector3? grabOffset;

    /// <summary>True while the player drags the furniture. The camera does not move then.</summary>
    public bool IsDragged => grabOffset is not null;

    /// <summary>Starts dragging at the center of the furniture, wherever the pointer is.</summary>
    public void GrabCenter() => grabOffset = item.Transform.ToWorld(item.Get<BoxCollider>()!.Center) - item.Transform.Position;

    /// <summary>Starts dragging if the ray hits the furniture.</summary>
    public void TryGrab(Ray ray)
    {
        Release();
        foreach (var hit in Physics.CastAll(ray, layers: PlacementSystem.FurnitureLayers))
        {
            if (!hit.Object.Transform.IsBelow(item.Transform)) continue;
            grabOffset = hit.Point - requestedCenter - GetOffset(Grid.GetMaxHeight(Cell, item.dimensions));
            return;
        }
    }

    public void Release() => grabOffset = null;

    /// <summary>Moves the furniture to the pointer. Over a table or other furniture with a surface, it moves to the nearest free position there.</summary>
    /// <param name="grids">All grids of the room. The furniture changes to another wall when the pointer is over that wall.</param>
    public void FollowPointer(Ray ray, List<PlacementGrid> grids)
    {
        if (Grid.IsWall && FindWall(ray, grids) is var (wall, point) && wall != Grid)
        {
            grabOffset = wall.Transform.Up * -FloatHeight;
            MoveTo(wall, point);
            return;
        }
        var up = Grid.Transform.Up;
        var slope = Vector3.Dot(ray.Direction, up);
        if (slope >= -0.001f) return;
        var surfaceCell = Grid.SurfaceHeights.Select(height => Grid.FindPositionOnSurface(height, GetPointAt(height), item)).FirstOrDefault(static cell => cell is not null);
        MoveTo(Grid, surfaceCell is { } first ? Grid.GridToWorld(first, item.dimensions) : GetPointAt(0));

        Vector3 GetPointAt(int height)
        {
            var offset = grabOffset!.Value + GetOffset(height);
            return ray.At(Vector3.Dot(requestedCenter + offset - ray.Origin, up) / slope) - offset;
        }
    }

    /// <summary>
    /// Returns the vector from the grid to the displayed furniture. Over the floor, the furniture floats. Over other furniture, it is at the height of that
    /// surface.
    /// </summary>
    Vector3 GetOffset(int height) => height > 0 ? Grid.GetHeightVector(height) : Grid.Transform.Up * FloatHeight;

    /// <summary>Returns the wall at the pointer, and the point where the ray hits it.</summary>
    static (PlacementGrid Wall, Vector3 Point)? FindWall(Ray ray, List<PlacementGrid> grids)
    {
        foreach (var wall in grids)
            if (wall.IsWall && wall.Intersect(ray) is { } point) return (wall, point);
        return null;
    }
}
