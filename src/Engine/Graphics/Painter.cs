namespace Engine;

/// <summary>Draws what the scenes hold. It follows <see cref="Loop.Step"/> and only reads; without a window it does nothing.</summary>
public static class Painter
{
    static readonly View view = new();
    static readonly DrawList draws = new();
    static readonly List<Camera> looking = [];
    static readonly Backdrop backdrop = new();
    static readonly Material copying = new(Shader.BuiltIn("Copy"));
    static CardMesh<Vertex>? square;
    static RenderTexture? screen;
    static bool isLit;

    /// <summary>Whether nothing has been drawn into the window's picture in this frame.</summary>
    static bool isEmpty;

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

    /// <summary>How many frames were drawn; those that look like the one before are not.</summary>
    internal static int FrameCount { get; private set; }

    /// <summary>Draws a frame, unless everything looks as it did in the last one: every running camera, the lowest order first, then the interfaces that lie over everything.</summary>
    public static void Draw()
    {
        if (!Device.IsOpen) return;
        Device.TidyUp();
        Clip.BeginFrame();
        var canvases = Canvas.InDrawingOrder;
        for (var i = 0; i < canvases.Count; i++) (canvases[i].Drawn ??= new DrawnCanvas()).Update(canvases[i]);

        FindLooking(canvases);
        var seen = 0;
        foreach (var camera in looking) seen |= camera.Mask;
        if (Stillness.Lasts(Picture, canvases, looking, seen)) return;
        FrameCount++;
        Lighting.Prepare(view, draws, seen);
        isLit = true;

        Clear(Picture, Color.Black);
        isEmpty = true;
        for (var i = 0; i < looking.Count; i++) Draw(looking[i]);
        isLit = isEmpty = false;
        DrawOverlays();
        Sketch.Clear();
    }

    /// <summary>Leaves out the cameras of which nothing would be seen: those behind a curtain, and those behind a page that fills the window.</summary>
    static void FindLooking(IReadOnlyList<Canvas> canvases)
    {
        var cameras = Camera.InDrawingOrder;
        var covered = cameras.Count - 1;
        while (covered > 0 && !IsFilled(cameras[covered], canvases)) covered--;
        looking.Clear();
        for (var i = Curtain.CountHidden(cameras); i < cameras.Count; i++)
            if (i >= covered || cameras[i].Target is { } target && !IsHidden(target)) looking.Add(cameras[i]);

        // Only interfaces behind the page show it.
        bool IsHidden(RenderTexture target)
        {
            var isShown = false;
            for (var i = 0; i < canvases.Count; i++)
            {
                if (!canvases[i].Drawn!.Shows(target)) continue;
                isShown = true;
                if (canvases[i].ViewCamera is not { Target: null } camera || camera.Order >= cameras[covered].Order) return false;
            }
            return isShown;
        }
    }

    static bool IsFilled(Camera camera, IReadOnlyList<Canvas> canvases)
    {
        if (camera.Target is not null || camera.Replacement is not null) return false;
        var view = camera.View * camera.Projection;
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i].ViewCamera == camera && Layers.Includes(camera.Mask, canvases[i].Object.Layer) && canvases[i].Drawn!.Fills(view)) return true;
        return false;
    }

    /// <summary>
    /// Unpacks, beside the main thread, what the interfaces show now, behind a curtain or not: the frame in which it opens then takes no longer
    /// than others. Most pictures of a place lie behind buttons, and stay packed until somebody looks at them.
    /// </summary>
    public static Task UnpackSeen()
    {
        var textures = new HashSet<Texture>();
        if (!Device.IsOpen) return Task.CompletedTask;
        foreach (var canvas in Canvas.InDrawingOrder)
            foreach (var item in canvas.Items.All)
                if (item.Tint.A > 0 && item.Graphic.Texture is { } texture) textures.Add(texture);
        return Assets.Unpack(textures);
    }

    /// <summary>Draws through one camera now, running or not.</summary>
    internal static void Draw(Camera camera)
    {
        if (!Device.IsOpen) return;
        if (!isLit)
        {
            Stillness.Break();
            Lighting.Prepare(view, draws, camera.Mask);
        }
        camera.TellDrawing();
        var target = camera.Target.OrNull() ?? Picture;
        view.LookThrough(camera, target);
        draws.Clear();
        foreach (var renderer in Renderer.Running)
            if (Layers.Includes(camera.Mask, renderer.Object.Layer)) renderer.Draw(view, draws);
        Sketch.AddTo(view, draws, camera);
        AddCanvases(camera);
        if (draws.Count == 0 && camera.Clear != CameraClear.Color && camera.Object.Get<CameraEffect>() is null)
        {
            camera.TellDrawn();
            return;
        }

        var hasModels = draws.HasSolids && target.Format == TextureFormat.Color;
        var isBright = hasModels && camera.AllowsHdr && Quality.HasEffects && camera.Object.Get<CameraEffect>() is not null;
        var scale = hasModels && target == Picture ? Quality.ModelScale : 1;
        var picture = isBright || scale < 1
            ? RenderTexture.Take((int)(target.Width * scale), (int)(target.Height * scale), isBright ? TextureFormat.Bright : target.Format) : target;
        var samples = hasModels && camera.AllowsMultisampling && Quality.Samples > 1 ? Math.Min(Quality.Samples, Device.MostSamples) : 0;
        var sampled = picture != target || samples > 0 ? SampledTarget.For(picture, samples) : null;
        if (sampled is null) Device.SetTarget(target);
        else
        {
            sampled.Begin();
            if (camera.Clear != CameraClear.Color) Fill(target, copying);
        }
        if (camera.Clear != CameraClear.Nothing) Device.Clear(camera.Clear == CameraClear.Color ? camera.Background : null, depth: true);
        Material.Surroundings = camera.Surroundings;
        draws.Run(view, isEmpty && target == Picture && !hasModels && camera.Clear != CameraClear.Color ? backdrop : null);
        isEmpty &= target != Picture;
        Material.Surroundings = null;
        sampled?.CopyInto(picture);
        ApplyEffects(camera, picture);
        if (picture != target)
        {
            Copy(picture, target);
            picture.Return();
        }
        if (target.HasMipmaps) CardTexture.Of(target).Shrink();
        camera.TellDrawn();
    }

    /// <summary>
    /// Draws a texture over the whole of another; no target means the window's picture.
    /// A material reads it as "_MainTex" and draws with all its passes or with one, counted from 0.
    /// </summary>
    /// <param name="area">The only part that it touches, in pixels from the bottom left.</param>
    public static void Copy(Texture source, RenderTexture? target, Material? material = null, int? pass = null, Rect? area = null)
    {
        if (!Device.IsOpen) return;
        if (!isLit) Stillness.Break();
        target ??= Picture;
        isEmpty &= target != Picture;
        Device.SetTarget(target);
        Device.Limit(area is { } part ? part with { Min = part.Min with { Y = target.Height - part.Max.Y } } : null);
        Fill(source, material ?? copying, pass);
        Device.Limit(null);
    }

    /// <summary>Draws a frame as the scenes are now, and copies a part of it, in pixels from the bottom left, into a texture of any size.</summary>
    public static void Capture(Rect area, RenderTexture target)
    {
        if (!Device.IsOpen) return;
        Draw();
        Device.CopyPart(Picture, area, target);
    }

    public static void Clear(RenderTexture target, Color color)
    {
        if (!Device.IsOpen) return;
        if (!isLit) Stillness.Break();
        isEmpty &= target != Picture;
        Device.SetTarget(target);
        Device.Clear(color, depth: true);
    }

    static CardMesh<Vertex> Square
    {
        get
        {
            if (square is not null) return square;
            // The first row of a texture is drawn where the card has its lower edge.
            var triangles = new TriangleList();
            triangles.AddQuad(new Rect(-1, -1, 2, 2), new Rect(0, 1, 1, -1), 0);
            square = new CardMesh<Vertex>();
            square.SetVertices(triangles.Vertices);
            square.SetIndices(triangles.Indices);
            return square;
        }
    }

    /// <summary>Draws over the whole of what is drawn into.</summary>
    static void Fill(Texture source, Material material, int? pass = null)
    {
        var draw = new Draw { IndexCount = Square.IndexCount, Material = material, Texture = source };
        var passes = material.Shader.Passes;
        for (var i = pass ?? 0; i < passes.Length && i <= (pass ?? i); i++) View.Run(draw, Square, material.Shader, passes[i]);
    }

    static void ApplyEffects(Camera camera, RenderTexture target)
    {
        if (!Quality.HasEffects) return;
        var components = camera.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not CameraEffect { IsRunning: true } effect) continue;
            var source = RenderTexture.Take(target.Width, target.Height, target.Format);
            Device.CopyPart(target, new Rect(0, 0, target.Width, target.Height), source);
            try
            {
                effect.Apply(source, target);
            }
            catch (Exception exception)
            {
                Log.Error(exception);
            }
            source.Return();
        }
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
        var canvases = Canvas.InDrawingOrder;
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i].ViewCamera == camera && (camera is null || Layers.Includes(camera.Mask, canvases[i].Object.Layer))) canvases[i].Drawn?.AddTo(draws, view, canvases[i]);
    }
}
