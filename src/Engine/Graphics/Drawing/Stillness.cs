namespace Engine;

/// <summary>
/// Knows when all that is seen looks as it did in the last frame, whose picture then stands:
/// a menu that somebody reads costs next to nothing. Whatever may change by itself counts as changed.
/// </summary>
static class Stillness
{
    static List<object> before = [];
    static List<object> seen = [];
    static bool wasRestless;

    /// <summary>The picture is no longer what the last frame made it.</summary>
    public static void Break() => before.Clear();

    /// <param name="layers">Those that any of the others sees.</param>
    public static bool Lasts(RenderTexture picture, IReadOnlyList<Canvas> canvases, IReadOnlyList<Camera> cameras, int layers)
    {
        seen.Clear();
        seen.Add(picture);
        var (isStill, isRestless) = (true, !Sketch.IsEmpty || SeesRenderers(layers));
        for (var i = 0; i < canvases.Count; i++)
        {
            seen.Add(canvases[i]);
            isStill &= canvases[i].Drawn!.IsStill;
        }
        for (var i = 0; i < cameras.Count; i++)
        {
            seen.Add(cameras[i]);
            isRestless |= !cameras[i].IsStill();
        }
        // What moved by itself may have gone since.
        isStill &= !isRestless && !wasRestless && IsSame();
        wasRestless = isRestless;
        (before, seen) = (seen, before);
        return isStill;
    }

    static bool SeesRenderers(int layers)
    {
        foreach (var renderer in Renderer.Running)
            if (Layers.Includes(layers, renderer.Object.Layer)) return true;
        return false;
    }

    static bool IsSame()
    {
        if (seen.Count != before.Count) return false;
        for (var i = 0; i < seen.Count; i++)
            if (!ReferenceEquals(seen[i], before[i])) return false;
        return true;
    }
}
