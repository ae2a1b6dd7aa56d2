namespace Engine;

/// <summary>
/// Detects that nothing visible has changed, so that the last frame can stay on the screen. An active renderer on a visible layer always counts as a change.
/// </summary>
static class FrameChangeDetector
{
    static List<object> previous = [];
    static List<object> current = [];
    static bool wasAnimated;

    /// <summary>Makes sure that the next frame is rendered. Call this after other code has changed the image of the window.</summary>
    public static void Invalidate() => previous.Clear();

    /// <summary>Returns whether the last frame can stay on the screen.</summary>
    /// <param name="layers">Bit mask of the layers that the cameras show.</param>
    public static bool IsUnchanged(RenderTexture screenTexture, IReadOnlyList<Canvas> canvases, IReadOnlyList<Camera> cameras, int layers)
    {
        current.Clear();
        current.Add(screenTexture);
        var (isUnchanged, isAnimated) = (true, !TemporaryShapes.IsEmpty || HasVisibleRenderer(layers));
        for (var i = 0; i < canvases.Count; i++)
        {
            current.Add(canvases[i]);
            isUnchanged &= canvases[i].Batcher!.IsUnchanged;
        }
        for (var i = 0; i < cameras.Count; i++)
        {
            current.Add(cameras[i]);
            isAnimated |= !cameras[i].IsUnchanged();
        }
        // After an animated object was hidden, one more frame must be rendered without it.
        isUnchanged &= !isAnimated && !wasAnimated && IsSame();
        wasAnimated = isAnimated;
        (previous, current) = (current, previous);
        return isUnchanged;
    }

    static bool HasVisibleRenderer(int layers)
    {
        foreach (var renderer in Renderer.Running)
            if (Layers.Includes(layers, renderer.Object.Layer)) return true;
        return false;
    }

    static bool IsSame()
    {
        if (current.Count != previous.Count) return false;
        for (var i = 0; i < current.Count; i++)
            if (!ReferenceEquals(current[i], previous[i])) return false;
        return true;
    }
}
