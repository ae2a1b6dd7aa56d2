namespace Engine;

/// <summary>Finds what lies under a pixel: the visible graphics that take hits, whether transparent or not.</summary>
public static class Hits
{
    /// <summary>What a pointer there would touch.</summary>
    public static Graphic? First(Vector2 pixel)
    {
        var canvases = Canvas.InDrawingOrder;
        for (var i = canvases.Count - 1; i >= 0; i--)
            if (Find(canvases[i], pixel, null) is { } graphic) return graphic;
        return null;
    }

    /// <summary>All, topmost first, on one canvas or on every one.</summary>
    public static List<Graphic> All(Vector2 pixel, Canvas? canvas = null)
    {
        var found = new List<Graphic>();
        foreach (var candidate in Canvas.InDrawingOrder.Reverse())
            if (canvas is null || canvas == candidate) Find(candidate, pixel, found);
        return found;
    }

    /// <summary>The first, or with a list to fill all of them.</summary>
    static Graphic? Find(Canvas canvas, Vector2 pixel, List<Graphic>? found)
    {
        var ray = canvas.SeenBy?.ScreenToRay(pixel) ?? new Ray(new Vector3(pixel, 0), Vector3.UnitZ);
        var items = canvas.Items.All;
        for (var i = items.Length - 1; i >= 0; i--)
        {
            var item = items[i];
            if (!item.TakesHits || !item.Graphic.TakesHits || !IsOn(item.Graphic.Rect, ray) || !IsShown(item.Mask, ray)) continue;
            if (found is null) return item.Graphic;
            found.Add(item.Graphic);
        }
        return null;
    }

    static bool IsShown(MaskArea? mask, Ray ray)
    {
        for (; mask is not null; mask = mask.Outer)
            if (!IsOn(mask.Rect, ray)) return false;
        return true;
    }

    static bool IsOn(RectTransform rect, Ray ray) => rect.FromRay(ray) is { } point && rect.Rect.Contains(point);
}
