namespace Engine;

/// <summary>Draws what the scenes hold into the window. It follows <see cref="Loop.Step"/> and only reads.</summary>
public static class Painter
{
    static readonly View view = new();
    static readonly DrawList draws = new();
    static RenderTexture? screen;

    /// <summary>All that the window shows, as far as it has been drawn.</summary>
    public static RenderTexture Picture
    {
        get
        {
            if (screen is not null && (screen.Width, screen.Height) == (Screen.Width, Screen.Height)) return screen;
            screen?.Destroy();
            return screen = new RenderTexture("Screen", Screen.Width, Screen.Height);
        }
    }

    /// <summary>Draws a frame: every running camera, the lowest order first, then the interfaces that lie over everything.</summary>
    public static void Draw()
    {
        if (!Device.IsOpen) return;
        Device.TidyUp();
        Clip.BeginFrame();
        foreach (var canvas in Canvas.InDrawingOrder) (canvas.Drawn ??= new DrawnCanvas()).Update(canvas);

        Device.SetTarget(Picture);
        Device.Clear(Color.Black, depth: true);
        foreach (var camera in Camera.InDrawingOrder) Draw(camera);
        DrawOverlays();
    }

    /// <summary>Draws through one camera now, running or not.</summary>
    internal static void Draw(Camera camera, Shader? replacement = null, string? replacementTag = null)
    {
        if (!Device.IsOpen) return;
        var target = camera.Target.OrNull() ?? Picture;
        view.LookThrough(camera, target, replacement, replacementTag);
        draws.Clear();
        foreach (var renderer in Renderer.Running)
            if (Layers.Includes(camera.Mask, renderer.Object.Layer)) renderer.Draw(view, draws);
        AddCanvases(camera);

        Device.SetTarget(target);
        if (camera.Clear != CameraClear.Nothing) Device.Clear(camera.Clear == CameraClear.Color ? camera.Background : null, depth: true);
        draws.Run(view);
        CardTexture.Of(target).Resolve(target);
    }

    static void DrawOverlays()
    {
        view.LookStraight(Picture);
        draws.Clear();
        AddCanvases(null);
        Device.SetTarget(Picture);
        draws.Run(view);
    }

    static void AddCanvases(Camera? camera)
    {
        foreach (var canvas in Canvas.InDrawingOrder)
            if (canvas.SeenBy == camera) canvas.Drawn?.AddTo(draws, view, canvas);
    }
}
