namespace Engine;

public enum CameraClear { Color, Depth, Nothing }

/// <summary>An eye in the scene. Cameras draw one after the other, each over what the earlier ones left.</summary>
public sealed class Camera : Component
{
    static readonly List<Camera> running = [];

    (int, float, CameraClear, Color, int, bool, float, float) before;

    /// <summary>Lower ones draw first.</summary>
    [Authored] public float Order { get; set; }

    [Authored] public CameraClear Clear { get; set; }

    [Authored] public Color Background { get; set; } = Color.Black;

    /// <summary>The layers that it sees, one bit each.</summary>
    [Authored] public int Mask { get; set; } = Layers.All;

    [Authored] public bool IsOrthographic { get; set; }

    /// <summary>Half the height of what an orthographic camera sees.</summary>
    [Authored] public float OrthographicSize { get; set; } = 5;

    /// <summary>Vertical, in degrees.</summary>
    [Authored] public float FieldOfView { get; set; } = 60;

    [Authored] public float Near { get; set; } = 0.3f;

    [Authored] public float Far { get; set; } = 1000;

    /// <summary>The picture that it draws into; null is the window.</summary>
    [Authored] public RenderTexture? Target { get; set; }

    [Authored] public bool AllowsMultisampling { get; set; } = true;

    /// <summary>Whether its effects see how much brighter than white things are.</summary>
    [Authored] public bool AllowsHdr { get; set; }

    /// <summary>Values that all shaders read while it draws, before <see cref="Material.Globals"/>: light and air of its own.</summary>
    public Material? Surroundings { get; set; }

    /// <summary>Draws everything with this shader instead of its own.</summary>
    public Shader? Replacement { get; set; }

    /// <summary>Limits the replacement, and what is seen, to things whose own shader says the same by this tag.</summary>
    public string? ReplacementTag { get; set; }

    /// <summary>Raised just before it draws.</summary>
    public event Action? Drawing;

    /// <summary>Raised when it has drawn, effects included.</summary>
    public event Action? Drawn;

    /// <summary>The first running camera that carries the tag "MainCamera".</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in running)
                if (camera.Object.Tag == "MainCamera") return camera;
            return null;
        }
    }

    /// <summary>All that run, the lowest order first.</summary>
    internal static IReadOnlyList<Camera> InDrawingOrder
    {
        get
        {
            // Nearly always sorted already, and equal ones must not change places.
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

    /// <summary>From the world to the camera's space, in which z grows away from it.</summary>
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

    /// <summary>From the camera's space to the cube from -1 to 1 that the graphics card clips by.</summary>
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

    /// <summary>How much of the world it sees from bottom to top, that many units away.</summary>
    public float HeightAt(float distance) => 2 * (IsOrthographic ? OrthographicSize : MathF.Tan(FieldOfView * MathF.PI / 360) * distance);

    /// <summary>Pixels from the bottom left, and the distance along the view; negative behind the camera.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var seen = Vector3.Transform(point, View);
        var clip = Vector4.Transform(new Vector4(seen, 1), Projection);
        var share = new Vector2(clip.X, clip.Y) / clip.W;
        return new Vector3((share + Vector2.One) / 2 * PixelSize, seen.Z);
    }

    /// <summary>The point that many units away from the camera behind a pixel.</summary>
    public Vector3 ScreenToWorld(Vector3 point)
    {
        var share = new Vector2(point.X, point.Y) / PixelSize * 2 - Vector2.One;
        var half = HeightAt(point.Z) / 2;
        var local = new Vector3(share.X * half * Aspect, share.Y * half, point.Z);
        return Transform.Position + Vector3.Transform(local, Transform.Rotation);
    }

    public Ray ScreenToRay(Vector2 pixel)
    {
        var start = ScreenToWorld(new Vector3(pixel, Near));
        return new Ray(start, (ScreenToWorld(new Vector3(pixel, Near + 1)) - start).Normalized());
    }

    /// <summary>Draws once more now, running or not.</summary>
    public void Draw() => Painter.Draw(this);

    /// <summary>Whether it draws as it did when last asked, if nothing that it sees has changed. With effects or listeners nobody knows.</summary>
    internal bool IsStill()
    {
        var now = (Transform.Version, Order, Clear, Background, Mask, IsOrthographic, OrthographicSize, FieldOfView);
        var isSame = now == before;
        before = now;
        return isSame && Target is null && Replacement is null && Drawing is null && Drawn is null && Object.Get<CameraEffect>() is null;
    }

    internal void TellDrawing() => Lifecycle.Guard(this, static camera => ((Camera)camera).Drawing?.Invoke());

    internal void TellDrawn() => Lifecycle.Guard(this, static camera => ((Camera)camera).Drawn?.Invoke());

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);
}
