namespace Engine;

/// <summary>Renders the scenes after each <see cref="Loop.Step"/>, without changing them. Does nothing if there is no window.</summary>
public static class RenderPipeline
{
    static readonly View view = new();
    static readonly DrawList draws = new();
    static readonly List<Camera> visibleCameras = [];
    static readonly StaticLayerCache staticLayers = new();
    static readonly Material copyMaterial = new(Shader.BuiltIn("Copy"));
    static GpuMesh<Vertex>? quad;
    static RenderTexture? screen;
    static bool isRenderingFrame;

    /// <summary>True if nothing was rendered into the screen texture in this frame yet.</summary>
    static bool isEmpty;

    /// <summary>The image of the whole window. During a frame, it contains what was rendered so far.</summary>
    public static RenderTexture ScreenTexture
    {
        get
        {
            if (screen is not null && (screen.Width, screen.Height) == (Screen.Width, Screen.Height)) return screen;
            screen?.Destroy();
            return screen = new RenderTexture("Screen", Screen.Width, Screen.Height);
        }
    }

    /// <summary>Number of rendered frames. Frames without a visible change are not rendered and not counted.</summary>
    internal static int FrameCount { get; private set; }

    /// <summary>
    /// Renders a frame: first all running cameras by their order, then the canvases without a camera. Does nothing if no visible object has changed since the
    /// last frame.
    /// </summary>
    public static void Draw()
    {
        if (!Device.IsOpen) return;
        Device.FreeUnused();
        ClipRegion.BeginFrame();
        var canvases = Canvas.InDrawingOrder;
        for (var i = 0; i < canvases.Count; i++) UpdateBatches(canvases[i]);

        FindVisibleCameras(canvases);
        var visibleLayers = 0;
        foreach (var camera in visibleCameras) visibleLayers |= camera.Mask;
        if (FrameChangeDetector.IsUnchanged(ScreenTexture, canvases, visibleCameras, visibleLayers)) return;
        FrameCount++;
        Lighting.Prepare(view, draws, visibleLayers);
        isRenderingFrame = true;

        Clear(ScreenTexture, Color.Black);
        isEmpty = true;
        for (var i = 0; i < visibleCameras.Count; i++) Lifecycle.InvokeSafely(visibleCameras[i], static camera => Draw((Camera)camera));
        isRenderingFrame = isEmpty = false;
        DrawOverlays();
        TemporaryShapes.Clear();
    }

    static void UpdateBatches(Canvas canvas)
    {
        try
        {
            (canvas.Batcher ??= new CanvasBatcher()).Update(canvas);
        }
        catch (Exception exception)
        {
            Log.Error(exception);
            // The batches may be incomplete, so build all of them again in the next frame.
            canvas.Batcher = new CanvasBatcher();
        }
    }

    /// <summary>
    /// Finds the cameras whose image is visible. A closed <see cref="Curtain"/> or an opaque UI element that fills the window hides all cameras that render
    /// before it.
    /// </summary>
    static void FindVisibleCameras(IReadOnlyList<Canvas> canvases)
    {
        var cameras = Camera.InRenderOrder;
        var firstVisible = cameras.Count - 1;
        while (firstVisible > 0 && !IsHiddenByUi(cameras[firstVisible], canvases)) firstVisible--;
        visibleCameras.Clear();
        for (var i = Curtain.CountHidden(cameras); i < cameras.Count; i++)
            if (i >= firstVisible || cameras[i].Target is { } target && !IsHidden(target)) visibleCameras.Add(cameras[i]);

        // Returns whether a texture into which a camera renders is hidden. It is hidden if canvases show it, but all of them are behind an opaque UI element
        // that fills the window.
        bool IsHidden(RenderTexture target)
        {
            var isShown = false;
            for (var i = 0; i < canvases.Count; i++)
            {
                if (!canvases[i].Batcher!.ShowsTexture(target)) continue;
                isShown = true;
                if (canvases[i].ViewCamera is not { Target: null } camera || camera.Order >= cameras[firstVisible].Order) return false;
            }
            return isShown;
        }
    }

    static bool IsHiddenByUi(Camera camera, IReadOnlyList<Canvas> canvases)
    {
        if (camera.Target is not null || camera.Replacement is not null) return false;
        var view = camera.View * camera.Projection;
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i].ViewCamera == camera && Layers.Includes(camera.Mask, canvases[i].Object.Layer) && canvases[i].Batcher!.FillsView(view)) return true;
        return false;
    }

    /// <summary>
    /// Decodes the textures of all visible UI elements on background threads, even behind a closed <see cref="Curtain"/>. The frame in which it opens is then
    /// not delayed. Textures of hidden elements stay compressed.
    /// </summary>
    public static Task DecodeVisibleTextures()
    {
        var textures = new HashSet<Texture>();
        if (!Device.IsOpen) return Task.CompletedTask;
        foreach (var canvas in Canvas.InDrawingOrder)
            foreach (var item in canvas.Items.All)
                if (item.Tint.A > 0 && item.Graphic.Texture is { } texture) textures.Add(texture);
        return Assets.DecodeTextures(textures);
    }

    /// <summary>Renders through one camera, immediately, even if it is disabled.</summary>
    internal static void Draw(Camera camera)
    {
        if (!Device.IsOpen) return;
        if (!isRenderingFrame)
        {
            FrameChangeDetector.Invalidate();
            Lighting.Prepare(view, draws, camera.Mask);
        }
        camera.RaiseDrawing();
        var target = camera.Target.OrNull() ?? ScreenTexture;
        view.SetCamera(camera, target);
        draws.Clear();
        foreach (var renderer in Renderer.Running)
            if (Layers.Includes(camera.Mask, renderer.Object.Layer)) Lifecycle.InvokeSafely(renderer, static renderer => ((Renderer)renderer).Draw(view, draws));
        TemporaryShapes.AddTo(view, draws, camera);
        AddCanvases(camera);
        if (draws.Count == 0 && camera.Clear != CameraClear.Color && camera.Object.Get<CameraEffect>() is null)
        {
            camera.RaiseDrawn();
            return;
        }

        var hasModels = draws.HasOpaque && target.Format == TextureFormat.Color;
        var isBright = hasModels && camera.AllowsHdr && Quality.HasEffects && camera.Object.Get<CameraEffect>() is not null;
        var scale = hasModels && target == ScreenTexture ? Quality.ModelResolution : 1;
        var image = isBright || scale < 1
            ? RenderTexture.Rent((int)(target.Width * scale), (int)(target.Height * scale), isBright ? TextureFormat.Bright : target.Format) : target;
        var samples = hasModels && camera.AllowsMultisampling && Quality.Samples > 1 ? Math.Min(Quality.Samples, Device.MaxSamples) : 0;
        var multisampled = image != target || samples > 0 ? MultisampledTarget.Get(image, samples) : null;
        if (multisampled is null) Device.SetTarget(target);
        else
        {
            multisampled.Begin();
            if (camera.Clear != CameraClear.Color) RenderQuad(target, copyMaterial);
        }
        if (camera.Clear != CameraClear.Nothing) Device.Clear(camera.Clear == CameraClear.Color ? camera.Background : null, depth: true);
        Material.CameraOverrides = camera.GlobalOverrides;
        draws.Render(view, isEmpty && target == ScreenTexture && !hasModels && camera.Clear != CameraClear.Color ? staticLayers : null);
        isEmpty &= target != ScreenTexture;
        Material.CameraOverrides = null;
        multisampled?.CopyInto(image);
        ApplyEffects(camera, image);
        if (image != target)
        {
            Copy(image, target);
            image.Return();
        }
        if (target.HasMipmaps) GpuTexture.Get(target).CreateMipmaps();
        camera.RaiseDrawn();
    }

    /// <summary>
    /// Renders one texture into the whole area of another. The material reads the source as "_MainTex"; without a material, the source is copied.
    /// </summary>
    /// <param name="target">Null for the image of the window.</param>
    /// <param name="pass">Index of the shader pass to render; null for all passes.</param>
    /// <param name="area">Limits the changed area, in pixels from the lower left corner; null for the whole target.</param>
    public static void Copy(Texture source, RenderTexture? target, Material? material = null, int? pass = null, Rect? area = null)
    {
        if (!Device.IsOpen) return;
        if (!isRenderingFrame) FrameChangeDetector.Invalidate();
        target ??= ScreenTexture;
        isEmpty &= target != ScreenTexture;
        Device.SetTarget(target);
        Device.SetScissor(area is { } part ? part with { Min = part.Min with { Y = target.Height - part.Max.Y } } : null);
        RenderQuad(source, material ?? copyMaterial, pass);
        Device.SetScissor(null);
    }

    /// <summary>Renders a frame and copies an area of it into a texture of any size.</summary>
    /// <param name="area">In pixels from the lower left corner.</param>
    public static void Capture(Rect area, RenderTexture target)
    {
        if (!Device.IsOpen) return;
        Draw();
        Device.CopyArea(ScreenTexture, area, target);
    }

    public static void Clear(RenderTexture target, Color color)
    {
        if (!Device.IsOpen) return;
        if (!isRenderingFrame) FrameChangeDetector.Invalidate();
        isEmpty &= target != ScreenTexture;
        Device.SetTarget(target);
        Device.Clear(color, depth: true);
    }

    static GpuMesh<Vertex> Quad
    {
        get
        {
            if (quad is not null) return quad;
            // The first row of a texture is its upper edge, but OpenGL displays it at the bottom. So the texture coordinates are flipped vertically.
            var triangles = new TriangleList();
            triangles.AddQuad(new Rect(-1, -1, 2, 2), new Rect(0, 1, 1, -1), 0);
            quad = new GpuMesh<Vertex>();
            quad.SetVertices(triangles.Vertices);
            quad.SetIndices(triangles.Indices);
            return quad;
        }
    }

    /// <summary>Renders a texture over the whole current target.</summary>
    static void RenderQuad(Texture source, Material material, int? pass = null)
    {
        var draw = new Draw { IndexCount = Quad.IndexCount, Material = material, Texture = source };
        var passes = material.Shader.Passes;
        for (var i = pass ?? 0; i < passes.Length && i <= (pass ?? i); i++) View.Render(draw, Quad, material.Shader, passes[i]);
    }

    static void ApplyEffects(Camera camera, RenderTexture target)
    {
        if (!Quality.HasEffects) return;
        var components = camera.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not CameraEffect { IsRunning: true } effect) continue;
            var source = RenderTexture.Rent(target.Width, target.Height, target.Format);
            Device.CopyArea(target, new Rect(0, 0, target.Width, target.Height), source);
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
        view.SetPixelSpace(ScreenTexture);
        draws.Clear();
        AddCanvases(null);
        Device.SetTarget(ScreenTexture);
        draws.Render(view);
    }

    static void AddCanvases(Camera? camera)
    {
        var canvases = Canvas.InDrawingOrder;
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i].ViewCamera == camera && (camera is null || Layers.Includes(camera.Mask, canvases[i].Object.Layer))) canvases[i].Batcher?.AddTo(draws, view, canvases[i]);
    }
}
