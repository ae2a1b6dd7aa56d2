namespace Kelto;

/// <summary>Scales story backgrounds so that they fill a window of any shape without distortion.</summary>
public sealed class TalkBackgroundAdjust : Component
{
    /// <summary>Width of the background beyond each edge of the window, in canvas units. It prevents gaps when the screen shakes.</summary>
    const float Margin = 24;

    [Authored] public SceneObject background = null!;

    /// <summary>Size of the background pictures, in canvas units. In some windows their edges are cut off, but never their center.</summary>
    [Authored] public float backgroundWidth = 2520;

    [Authored] public float backgroundHeight = 1080;

    /// <summary>Distance by which the background is moved to the right, in canvas units. It is limited so that the background still fills the window.</summary>
    public float OffsetX { get; set; }

    /// <summary>Additional scale of the background. At 1, the background just fills the window.</summary>
    public float Zoom { get; set; } = 1;

    protected override void OnStarted() => Adjust();

    protected override void OnUpdate() => Adjust();

    void Adjust()
    {
        var window = Canvas.Above(Transform)!.Root.Rect.Rect.Size + new Vector2(2 * Margin);
        var scale = MathF.Max(window.X / backgroundWidth, window.Y / backgroundHeight) * Zoom;
        var spare = MathF.Max(backgroundWidth * scale - window.X, 0) / 2;
        background.Transform.LocalScale = new Vector3(scale, scale, 1);
        background.Transform.LocalPosition = new Vector3(Math.Clamp(OffsetX, -spare, spare), 0, 0);
    }
}
