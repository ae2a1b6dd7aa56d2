namespace Engine;

/// <summary>Finds UI elements at a position on the screen. Transparent elements count too; those with <see cref="Graphic.TakesHits"/> = false do not.</summary>
public static class Hits
{
    /// <summary>Returns the element that a tap at this pixel would reach; null if there is none.</summary>
    public static Graphic? First(Vector2 pixel)
    {
        var canvases = Canvas.InDrawingOrder;
        for (var i = canvases.Count - 1; i >= 0; i--)
            if (Find(canvases[i], pixel, null) is { } graphic) return graphic;
        return null;
    }

    /// <summary>Returns all elements at this pixel, the front one first. With a canvas, only those of that canvas.</summary>
    public static List<Graphic> All(Vector2 pixel, Canvas? canvas = null)
    {
        var graphics = new List<Graphic>();
        foreach (var candidate in Canvas.InDrawingOrder.Reverse())
            if (canvas is null || canvas == candidate) Find(candidate, pixel, graphics);
        return graphics;
    }

    /// <summary>Returns the front element. If there is a list, adds all elements to it instead and returns null.</summary>
    static Graphic? Find(Canvas canvas, Vector2 pixel, List<Graphic>? graphics)
    {
        var ray = canvas.ViewCamera?.ScreenToRay(pixel) ?? new Ray(new Vector3(pixel, 0), Vector3.UnitZ);
        var items = canvas.Items.All;
        for (var i = items.Length - 1; i >= 0; i--)
        {
            var item = items[i];
            if (!item.TakesHits || !item.Graphic.TakesHits || !IsOn(item.Graphic.Rect, ray) || !IsShown(item.Mask, ray)) continue;
            if (graphics is null) return item.Graphic;
            graphics.Add(item.Graphic);
        }
        return null;
    }

    static bool IsShown(MaskArea? mask, Ray ray)
    {
        for (; mask is not null; mask = mask.ParentMask)
            if (!IsOn(mask.Rect, ray)) return false;
        return true;
    }

    static bool IsOn(RectTransform rect, Ray ray) => rect.Intersect(ray) is { } point && rect.Rect.Contains(point);
}
