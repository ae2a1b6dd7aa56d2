namespace Kelto;

/// <summary>Lets the places of stories cover a window of any shape without being distorted.</summary>
public sealed class TalkBackgroundAdjust : Component
{
    /// <summary>Jolts must not show what is beyond the edge.</summary>
    const float Margin = 24;

    [Authored] public SceneObject background = null!;

    /// <summary>The size of the pictures. What stands in the middle is always seen.</summary>
    [Authored] public float backgroundWidth = 2520;

    [Authored] public float backgroundHeight = 1080;

    /// <summary>How far the place is pushed to the right, as far as it still covers the window.</summary>
    public float Aside { get; set; }

    /// <summary>How much larger it is than it has to be.</summary>
    public float Nearness { get; set; } = 1;

    protected override void OnStarted() => Adjust();

    protected override void OnUpdate() => Adjust();

    void Adjust()
    {
        var window = Canvas.Above(Transform)!.Root.Rect.Rect.Size + new Vector2(2 * Margin);
        var scale = MathF.Max(window.X / backgroundWidth, window.Y / backgroundHeight) * Nearness;
        var spare = MathF.Max(backgroundWidth * scale - window.X, 0) / 2;
        background.Transform.LocalScale = new Vector3(scale, scale, 1);
        background.Transform.LocalPosition = new Vector3(Math.Clamp(Aside, -spare, spare), 0, 0);
    }
}
