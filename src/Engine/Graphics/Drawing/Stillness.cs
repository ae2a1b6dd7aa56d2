namespace Engine;

/// <summary>
/// Detects that nothing visible has changed, so that the last frame can stay on the screen. An active renderer on a visible layer always counts as a change.
/// </summary>
static class Stillness
{
    static List<object> before = [];
    static List<object> seen = [];
    static bool wasRestless;

    /// <summary>Makes sure that the next frame is rendered. Call this after other code has changed the image of the window.</summary>
    public static void Break() => before.Clear();

    /// <summary>Returns whether the last frame can stay on the screen.</summary>
    /// <param name="layers">Bit mask of the layers that the cameras show.</param>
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
        // After an animated object was hidden, one more frame must be rendered without it.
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
