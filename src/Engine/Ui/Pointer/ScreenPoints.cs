namespace Engine;

/// <summary>From the screen to the rectangles of an interface and back. Without a camera they stand over everything, a pixel to a unit of the world.</summary>
public static class ScreenPoints
{
    /// <summary>Where a pixel meets the plane of a rectangle, in the rectangle's space; null where it misses it.</summary>
    public static Vector2? FromScreen(this RectTransform rect, Vector2 pixel, Camera? camera)
        => rect.FromRay(camera?.ScreenToRay(pixel) ?? new Ray(new Vector3(pixel, 0), Vector3.UnitZ));

    /// <summary>Whether a pixel lies on a rectangle.</summary>
    public static bool Contains(this RectTransform rect, Vector2 pixel, Camera? camera)
        => rect.FromScreen(pixel, camera) is { } point && rect.Rect.Contains(point);

    /// <summary>The pixel in the middle of a rectangle.</summary>
    public static Vector2 MiddleOnScreen(this RectTransform rect) => rect.ToScreen(rect.Rect.Center);

    /// <summary>The pixels that an upright rectangle covers.</summary>
    public static Rect OnScreen(this RectTransform rect)
    {
        var min = rect.ToScreen(rect.Rect.Min);
        return new Rect(min, rect.ToScreen(rect.Rect.Max) - min);
    }

    static Vector2 ToScreen(this RectTransform rect, Vector2 point)
    {
        var place = rect.ToWorld(new Vector3(point, 0));
        if (Canvas.Above(rect)?.SeenBy is { } camera) place = camera.WorldToScreen(place);
        return new Vector2(place.X, place.Y);
    }

    /// <summary>Solved within the plane alone, as rectangles may be scaled to nothing in depth.</summary>
    internal static Vector2? FromRay(this RectTransform rect, Ray ray)
    {
        var world = rect.World;
        var x = new Vector3(world.M11, world.M12, world.M13);
        var y = new Vector3(world.M21, world.M22, world.M23);
        var normal = Vector3.Cross(x, y);
        var slope = Vector3.Dot(normal, ray.Direction);
        if (slope == 0) return null;

        var offset = ray.At(Vector3.Dot(normal, world.Translation - ray.Origin) / slope) - world.Translation;
        var square = normal.LengthSquared();
        return new Vector2(Vector3.Dot(Vector3.Cross(offset, y), normal), Vector3.Dot(Vector3.Cross(x, offset), normal)) / square;
    }
}
