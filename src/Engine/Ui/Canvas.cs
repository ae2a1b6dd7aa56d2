namespace Engine;

public enum CanvasMode
{
    /// <summary>The canvas is drawn in front of everything. One world unit is one pixel.</summary>
    Overlay,

    /// <summary>The canvas fills the view of its camera, at a fixed distance.</summary>
    Camera,

    /// <summary>The canvas keeps its own position and size in the world.</summary>
    World,
}

/// <summary>
/// The root object of a UI. It fits its rectangle to the screen and lists the visible UI elements in the order in which they are drawn.
/// A canvas that is a child of another one is drawn by its own <see cref="Order"/> instead of its position among its siblings.
/// </summary>
public sealed class Canvas : Component
{
    static readonly List<Canvas> running = [];

    CanvasItems? items;

    [Authored]
    public CanvasMode Mode
    {
        get;
        set
        {
            field = value;
            Fit();
        }
    }

    /// <summary>The camera that shows the canvas. If it is null, a canvas in <see cref="CanvasMode.Camera"/> is drawn in front of everything.</summary>
    [Authored]
    public Camera? Camera
    {
        get;
        set
        {
            field = value;
            Fit();
        }
    }

    /// <summary>Distance from the camera in world units, for <see cref="CanvasMode.Camera"/>.</summary>
    [Authored] public float Distance { get; set; } = 100;

    /// <summary>Name of a layer in <see cref="SortingLayers"/>.</summary>
    [Authored] public string SortingLayer { get; set; } = "";

    /// <summary>Within a sorting layer, a canvas with a higher number is drawn later and receives taps first.</summary>
    [Authored] public int Order { get; set; }

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>The nearest canvas among the parents; null if there is none.</summary>
    public Canvas? ParentCanvas => Above(Transform.Parent);

    /// <summary>The outermost canvas.</summary>
    public Canvas Root => ParentCanvas?.Root ?? this;

    /// <summary>The camera that draws the canvas. Null if the canvas is drawn in front of everything.</summary>
    public Camera? ViewCamera
    {
        get
        {
            var root = Root;
            return root.Mode switch
            {
                CanvasMode.Overlay => null,
                CanvasMode.Camera => root.Camera.OrNull(),
                _ => root.Camera.OrNull() ?? Camera.Main,
            };
        }
    }

    /// <summary>Size of the screen or the camera's render target, in pixels.</summary>
    internal Vector2 PixelSize => ViewCamera?.PixelSize ?? Screen.Size;

    /// <summary>Pixels per canvas unit.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>All running canvases in the order in which they are drawn.</summary>
    internal static IReadOnlyList<Canvas> InDrawingOrder
    {
        get
        {
            // The list is nearly always sorted already. Insertion sort is fast then, and keeps the order of equal canvases.
            for (var i = 1; i < running.Count; i++)
                for (var j = i; j > 0 && CompareOrder(running[j - 1], running[j]) > 0; j--)
                    (running[j - 1], running[j]) = (running[j], running[j - 1]);
            return running;
        }
    }

    internal CanvasItems Items => items ??= new CanvasItems(Transform);

    /// <summary>Data that the renderer caches for this canvas.</summary>
    internal CanvasBatcher? Batcher { get; set; }

    /// <summary>Returns the canvas on an object or its nearest parent. Null if there is none that is running.</summary>
    public static Canvas? Above(Transform? from)
    {
        for (var t = from; t is not null; t = t.Parent)
            if (t is RectTransform { Canvas: { } canvas }) return canvas;
        return null;
    }

    /// <summary>Fits the rectangle to the screen or to the view of the camera.</summary>
    public void Fit()
    {
        if (!IsRunning || Mode == CanvasMode.World || ParentCanvas is not null) return;
        var camera = ViewCamera;
        var pixels = PixelSize;
        Scale = Get<CanvasScaler>() is { Enabled: true } scaler ? scaler.GetScale(pixels) : 1;

        var unit = Scale;
        if (camera is null)
        {
            Rect.Position = new Vector3(pixels / 2, 0);
            Rect.Rotation = Quaternion.Identity;
        }
        else
        {
            unit *= camera.GetVisibleHeight(Distance) / pixels.Y;
            Rect.Position = camera.Transform.Position + camera.Transform.Forward * Distance;
            Rect.Rotation = camera.Transform.Rotation;
        }
        Rect.LocalScale = Rect.Parent is { } parent ? new Vector3(unit).DividedBy(parent.WorldScale) : new Vector3(unit);
        Rect.Pivot = new Vector2(0.5f);
        Rect.Size = pixels / Scale;
    }

    /// <summary>Moves a transformation so that it starts at a whole pixel. Otherwise text would be blurred.</summary>
    internal Matrix4x4 AlignToPixel(Matrix4x4 placement)
    {
        if (Root.Mode == CanvasMode.World) return placement;
        var camera = ViewCamera;
        var pixel = (camera?.WorldToScreen(placement.Translation) ?? placement.Translation).RoundXY();
        placement.Translation = camera?.ScreenToWorld(pixel) ?? pixel;
        return placement;
    }

    /// <summary>
    /// Returns the pixels per unit at which text should be rendered: the scale of the canvas. If the text is displayed larger than that, the scale is doubled
    /// once or twice.
    /// </summary>
    internal float GetTextScale(Matrix4x4 placement)
    {
        var shown = new Vector3(placement.M11, placement.M12, placement.M13).Length();
        if (ViewCamera is { } camera) shown *= camera.PixelSize.Y / camera.GetVisibleHeight(camera.WorldToScreen(placement.Translation).Z);
        var scale = Root.Scale;
        for (var i = 0; i < 2 && shown > scale * 1.25f; i++) scale *= 2;
        return scale;
    }

    protected override void OnEnabled()
    {
        Rect.Canvas = this;
        running.Add(this);
        Screen.Resized += Fit;
        MarkChanged(Transform);
        Fit();
    }

    protected override void OnDisabled()
    {
        Rect.Canvas = null;
        running.Remove(this);
        Screen.Resized -= Fit;
        MarkChanged(Transform);
    }

    /// <summary>Fits all canvases again, because cameras may have moved since the last frame.</summary>
    internal static void FitAll()
    {
        foreach (var canvas in running) Lifecycle.InvokeSafely(canvas, static canvas => ((Canvas)canvas).Fit());
    }

    /// <summary>Marks the canvas of an object and all canvases among its children as changed, because something visible has changed.</summary>
    internal static void MarkChanged(Transform changed)
    {
        Above(changed)?.Items.MarkChanged();
        foreach (var canvas in running)
            if (!canvas.Items.HasChanged && canvas.Transform.IsBelow(changed)) canvas.Items.MarkChanged();
    }

    static int CompareOrder(Canvas a, Canvas b)
    {
        var (cameraA, cameraB) = (a.ViewCamera, b.ViewCamera);
        if (cameraA is null || cameraB is null)
        {
            if (cameraA is not null) return -1;
            if (cameraB is not null) return 1;
        }
        else if (cameraA.Order != cameraB.Order) return cameraA.Order.CompareTo(cameraB.Order);

        var layers = SortingLayers.GetIndex(a.SortingLayer).CompareTo(SortingLayers.GetIndex(b.SortingLayer));
        if (layers != 0) return layers;
        if (a.Order != b.Order) return a.Order.CompareTo(b.Order);
        return cameraA is null || cameraA != cameraB ? 0 : DistanceFrom(cameraB, b).CompareTo(DistanceFrom(cameraA, a));
    }

    static float DistanceFrom(Camera camera, Canvas canvas)
        => Vector3.Dot(canvas.Root.Transform.Position - camera.Transform.Position, camera.Transform.Forward);
}
