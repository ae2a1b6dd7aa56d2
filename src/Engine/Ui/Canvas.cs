namespace Engine;

public enum CanvasMode
{
    /// <summary>Over everything; a unit of the world is a pixel.</summary>
    Overlay,

    /// <summary>Filling the view of its camera, at a distance from it.</summary>
    Camera,

    /// <summary>Where it stands, with the size that it has.</summary>
    World,
}

/// <summary>
/// The root of an interface. It fits its rectangle to the screen and knows what is to be drawn, in order.
/// One below another is drawn by an order of its own rather than in its place among its siblings.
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

    /// <summary>Without one, a canvas that fills a camera's view is drawn over everything.</summary>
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

    /// <summary>From the camera whose view it fills.</summary>
    [Authored] public float Distance { get; set; } = 100;

    /// <summary>See <see cref="SortingLayers"/>.</summary>
    [Authored] public string SortingLayer { get; set; } = "";

    /// <summary>Higher ones of a sorting layer are drawn later and are hit first.</summary>
    [Authored] public int Order { get; set; }

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>The canvas toward the root below which this one lies.</summary>
    public Canvas? Outer => Above(Transform.Parent);

    /// <summary>The canvas that has no other above it.</summary>
    public Canvas Root => Outer?.Root ?? this;

    /// <summary>The camera that draws it; null where it is drawn over everything.</summary>
    public Camera? SeenBy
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

    /// <summary>The size of what it is drawn into.</summary>
    internal Vector2 PixelSize => SeenBy?.PixelSize ?? Screen.Size;

    /// <summary>Pixels for each of its units.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>All that run, the hindmost first.</summary>
    internal static IReadOnlyList<Canvas> InDrawingOrder
    {
        get
        {
            // Nearly always sorted already, and equal ones must not change places.
            for (var i = 1; i < running.Count; i++)
                for (var j = i; j > 0 && CompareOrder(running[j - 1], running[j]) > 0; j--)
                    (running[j - 1], running[j]) = (running[j], running[j - 1]);
            return running;
        }
    }

    internal CanvasItems Items => items ??= new CanvasItems(Transform);

    /// <summary>What the drawing keeps of it.</summary>
    internal DrawnCanvas? Drawn { get; set; }

    /// <summary>The nearest running canvas on an object or above it.</summary>
    public static Canvas? Above(Transform? from)
    {
        for (var t = from; t is not null; t = t.Parent)
            if (t is RectTransform { Canvas: { } canvas }) return canvas;
        return null;
    }

    /// <summary>Fits the rectangle to the screen or to the camera's view.</summary>
    public void Fit()
    {
        if (!IsRunning || Mode == CanvasMode.World || Outer is not null) return;
        var camera = SeenBy;
        var pixels = PixelSize;
        Scale = Get<CanvasScaler>() is { Enabled: true } scaler ? scaler.ScaleFor(pixels) : 1;

        var unit = Scale;
        if (camera is null)
        {
            Rect.Position = new Vector3(pixels / 2, 0);
            Rect.Rotation = Quaternion.Identity;
        }
        else
        {
            unit *= camera.HeightAt(Distance) / pixels.Y;
            Rect.Position = camera.Transform.Position + camera.Transform.Forward * Distance;
            Rect.Rotation = camera.Transform.Rotation;
        }
        Rect.LocalScale = Rect.Parent is { } parent ? new Vector3(unit).DividedBy(parent.WorldScale) : new Vector3(unit);
        Rect.Pivot = new Vector2(0.5f);
        Rect.Size = pixels / Scale;
    }

    /// <summary>Moves a placement so that it begins where a pixel does, which keeps letters sharp.</summary>
    internal Matrix4x4 OnPixel(Matrix4x4 placement)
    {
        if (Root.Mode == CanvasMode.World) return placement;
        var camera = SeenBy;
        var pixel = (camera?.WorldToScreen(placement.Translation) ?? placement.Translation).OnGrid();
        placement.Translation = camera?.ScreenToWorld(pixel) ?? pixel;
        return placement;
    }

    /// <summary>The pixels that letters need for each unit of a placement: those of the canvas, doubled where it is drawn that much larger.</summary>
    internal float LetterScale(Matrix4x4 placement)
    {
        var shown = new Vector3(placement.M11, placement.M12, placement.M13).Length();
        if (SeenBy is { } camera) shown *= camera.PixelSize.Y / camera.HeightAt(camera.WorldToScreen(placement.Translation).Z);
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

    /// <summary>Cameras may have moved since the last frame.</summary>
    internal static void FitAll()
    {
        foreach (var canvas in running) canvas.Fit();
    }

    /// <summary>Something at or below this place looks different or has changed places.</summary>
    internal static void MarkChanged(Transform place)
    {
        Above(place)?.Items.MarkChanged();
        foreach (var canvas in running)
            if (!canvas.Items.HasChanged && canvas.Transform.IsBelow(place)) canvas.Items.MarkChanged();
    }

    static int CompareOrder(Canvas a, Canvas b)
    {
        var (cameraA, cameraB) = (a.SeenBy, b.SeenBy);
        if (cameraA is null || cameraB is null)
        {
            if (cameraA is not null) return -1;
            if (cameraB is not null) return 1;
        }
        else if (cameraA.Order != cameraB.Order) return cameraA.Order.CompareTo(cameraB.Order);

        var layers = SortingLayers.Number(a.SortingLayer).CompareTo(SortingLayers.Number(b.SortingLayer));
        if (layers != 0) return layers;
        if (a.Order != b.Order) return a.Order.CompareTo(b.Order);
        return cameraA is null || cameraA != cameraB ? 0 : DistanceFrom(cameraB, b).CompareTo(DistanceFrom(cameraA, a));
    }

    static float DistanceFrom(Camera camera, Canvas canvas)
        => Vector3.Dot(canvas.Root.Transform.Position - camera.Transform.Position, camera.Transform.Forward);
}
