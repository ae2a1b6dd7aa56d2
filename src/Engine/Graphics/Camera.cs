namespace Engine;

public enum CameraClear { Color, Depth, Nothing }

/// <summary>Renders the scene from the position of its object. Cameras render one after the other; each adds to what is already in the target.</summary>
public sealed class Camera : Component
{
    static readonly List<Camera> running = [];

    (int, float, CameraClear, Color, int, bool, float, float) lastState;

    /// <summary>Cameras with a lower value render first.</summary>
    [Authored] public float Order { get; set; }

    [Authored] public CameraClear Clear { get; set; }

    [Authored] public Color Background { get; set; } = Color.Black;

    /// <summary>Bit mask of the visible layers. See <see cref="Layers"/>.</summary>
    [Authored] public int Mask { get; set; } = Layers.All;

    [Authored] public bool IsOrthographic { get; set; }

    /// <summary>Half the height of the visible area of an orthographic camera, in world units.</summary>
    [Authored] public float OrthographicSize { get; set; } = 5;

    /// <summary>Vertical field of view, in degrees.</summary>
    [Authored] public float FieldOfView { get; set; } = 60;

    [Authored] public float Near { get; set; } = 0.3f;

    [Authored] public float Far { get; set; } = 1000;

    /// <summary>The texture into which the camera renders; null for the window.</summary>
    [Authored] public RenderTexture? Target { get; set; }

    [Authored] public bool AllowsMultisampling { get; set; } = true;

    /// <summary>True if the camera's effects receive colors that are brighter than white.</summary>
    [Authored] public bool AllowsHdr { get; set; }

    /// <summary>Shader values that override <see cref="Material.Globals"/> while this camera renders, such as its own light and fog. Null for none.</summary>
    public Material? GlobalOverrides { get; set; }

    /// <summary>Renders all objects with this shader instead of their own; null for no replacement.</summary>
    public Shader? Replacement { get; set; }

    /// <summary>
    /// If set, <see cref="Replacement"/> renders only objects whose own shader has the same value for this tag. All other objects are not rendered.
    /// </summary>
    public string? ReplacementTag { get; set; }

    /// <summary>Raised before the camera renders.</summary>
    public event Action? Drawing;

    /// <summary>Raised after the camera has rendered and its effects were applied.</summary>
    public event Action? Drawn;

    /// <summary>The first running camera whose object has the tag "MainCamera"; null if there is none.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in running)
                if (camera.Object.Tag == "MainCamera") return camera;
            return null;
        }
    }

    /// <summary>All running cameras, sorted by <see cref="Order"/>.</summary>
    internal static IReadOnlyList<Camera> InRenderOrder
    {
        get
        {
            // Insertion sort: the list is almost always sorted already, and cameras of equal order must keep their positions.
            for (var i = 1; i < running.Count; i++)
                for (var j = i; j > 0 && running[j - 1].Order > running[j].Order; j--)
                    (running[j - 1], running[j]) = (running[j], running[j - 1]);
            return running;
        }
    }

    public Vector2 PixelSize => Target is { } target ? new Vector2(target.Width, target.Height) : Screen.Size;

    public float Aspect
    {
        get => field > 0 ? field : PixelSize.X / PixelSize.Y;
        set;
    }

    /// <summary>Matrix from world space to camera space. In camera space, z grows with the distance from the camera.</summary>
    public Matrix4x4 View
    {
        get
        {
            var placement = Matrix4x4.CreateFromQuaternion(Transform.Rotation);
            placement.Translation = Transform.Position;
            Matrix4x4.Invert(placement, out var view);
            return view;
        }
    }

    /// <summary>Matrix from camera space to clip space.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            var depth = 1 / (Far - Near);
            if (IsOrthographic)
            {
                var height = 1 / OrthographicSize;
                return new Matrix4x4(
                    height / Aspect, 0, 0, 0,
                    0, height, 0, 0,
                    0, 0, 2 * depth, 0,
                    0, 0, -(Far + Near) * depth, 1);
            }
            var scale = 1 / MathF.Tan(FieldOfView * MathF.PI / 360);
            return new Matrix4x4(
                scale / Aspect, 0, 0, 0,
                0, scale, 0, 0,
                0, 0, (Far + Near) * depth, 1,
                0, 0, -2 * Far * Near * depth, 0);
        }
    }

    /// <summary>Returns the height of the visible area at a distance from the camera, in world units.</summary>
    public float GetVisibleHeight(float distance) => 2 * (IsOrthographic ? OrthographicSize : MathF.Tan(FieldOfView * MathF.PI / 360) * distance);

    /// <summary>
    /// Converts a point in the world to pixels, counted from the lower left corner. Z is the distance along the view direction; it is negative behind the
    /// camera.
    /// </summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var cameraPoint = Vector3.Transform(point, View);
        var clip = Vector4.Transform(new Vector4(cameraPoint, 1), Projection);
        var normalized = new Vector2(clip.X, clip.Y) / clip.W;
        return new Vector3((normalized + Vector2.One) / 2 * PixelSize, cameraPoint.Z);
    }

    /// <summary>
    /// Converts pixels, counted from the lower left corner, to a point in the world. Z is the distance from the camera along the view direction.
    /// </summary>
    public Vector3 ScreenToWorld(Vector3 point)
    {
        var normalized = new Vector2(point.X, point.Y) / PixelSize * 2 - Vector2.One;
        var half = GetVisibleHeight(point.Z) / 2;
        var local = new Vector3(normalized.X * half * Aspect, normalized.Y * half, point.Z);
        return Transform.Position + Vector3.Transform(local, Transform.Rotation);
    }

    public Ray ScreenToRay(Vector2 pixel)
    {
        var start = ScreenToWorld(new Vector3(pixel, Near));
        return new Ray(start, (ScreenToWorld(new Vector3(pixel, Near + 1)) - start).Normalized());
    }

    /// <summary>Renders once, immediately, even if the camera is disabled.</summary>
    public void Draw() => RenderPipeline.Draw(this);

    /// <summary>
    /// Returns whether the camera renders the same as at the last call, provided that the scene has not changed. False if it has effects or listeners, because
    /// these may do anything.
    /// </summary>
    internal bool IsUnchanged()
    {
        var now = (Transform.Version, Order, Clear, Background, Mask, IsOrthographic, OrthographicSize, FieldOfView);
        var isSame = now == lastState;
        lastState = now;
        return isSame && Target is null && Replacement is null && Drawing is null && Drawn is null && Object.Get<CameraEffect>() is null;
    }

    internal void RaiseDrawing() => Lifecycle.InvokeSafely(this, static camera => ((Camera)camera).Drawing?.Invoke());

    internal void RaiseDrawn() => Lifecycle.InvokeSafely(this, static camera => ((Camera)camera).Drawn?.Invoke());

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);
}
