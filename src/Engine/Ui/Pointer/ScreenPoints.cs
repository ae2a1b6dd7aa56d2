namespace Engine;

/// <summary>Converts between pixels on the screen and positions in UI rectangles. The camera is that of the canvas; null if the canvas has none.</summary>
public static class ScreenPoints
{
    /// <summary>Returns the position of a pixel relative to the rectangle. Null if the pixel is not on the plane of the rectangle.</summary>
    public static Vector2? ScreenToLocal(this RectTransform rect, Vector2 pixel, Camera? camera)
        => rect.Intersect(camera?.ScreenToRay(pixel) ?? new Ray(new Vector3(pixel, 0), Vector3.UnitZ));

    /// <summary>Returns whether a pixel is within a rectangle.</summary>
    public static bool Contains(this RectTransform rect, Vector2 pixel, Camera? camera)
        => rect.ScreenToLocal(pixel, camera) is { } point && rect.Rect.Contains(point);

    /// <summary>Returns the pixel at the center of a rectangle.</summary>
    public static Vector2 GetScreenCenter(this RectTransform rect) => rect.ToScreen(rect.Rect.Center);

    /// <summary>Returns the area that a rectangle covers on the screen, in pixels. The rectangle must not be rotated.</summary>
    public static Rect GetScreenArea(this RectTransform rect) => rect.GetScreenArea(rect.Rect);

    /// <param name="part">Part of the rectangle, relative to it.</param>
    public static Rect GetScreenArea(this RectTransform rect, Rect part)
    {
        var min = rect.ToScreen(part.Min);
        return new Rect(min, rect.ToScreen(part.Max) - min);
    }

    static Vector2 ToScreen(this RectTransform rect, Vector2 point)
    {
        var position = rect.ToWorld(new Vector3(point, 0));
        if (Canvas.Above(rect)?.ViewCamera is { } camera) position = camera.WorldToScreen(position);
        return new Vector2(position.X, position.Y);
    }

    /// <summary>Uses only the two axes of the rectangle, because its depth may be scaled to 0, and the transformation then has no inverse.</summary>
    internal static Vector2? Intersect(this RectTransform rect, Ray ray)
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
