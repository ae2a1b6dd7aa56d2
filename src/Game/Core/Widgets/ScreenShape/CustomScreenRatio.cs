/*
 * Fits the panel to the root canvas when it is enabled and again on each screen resize until it is
 * disabled.
 */
namespace Kelto;

/// <summary>Resizes its panel to fill the screen, within the minimum and maximum aspect ratio of the game's settings.</summary>
public sealed class CustomScreenRatio : Component
{
    [Authored] public float minRatioWidth = 4, minRatioHeight = 3, maxRatioWidth = 3000, maxRatioHeight = 1125;

    public void SetScreenSize()
    {
        var (narrowest, widest) = (minRatioWidth / minRatioHeight, maxRatioWidth / maxRatioHeight);
        // The authored ratios apply only while the settings are null.
        if (ConfigTools.GameConfig?.UIConfig is { } limits)
        {
            narrowest = limits.ScreenMinRatio.X / limits.ScreenMinRatio.Y;
            widest = limits.ScreenMaxRatio.X / limits.ScreenMaxRatio.Y;
        }
        var canvas = Canvas.Above(Transform)!.Root.Rect.Size;
        // Each side is capped by the other. With limits 4:3 and 8:3, a 1000 x 1000 canvas gives
        // 1000 x 750, and 3000 x 900 gives 2400 x 900.
        Object.Rect.Size = new Vector2(MathF.Min(canvas.X, canvas.Y * widest), MathF.Min(canvas.Y, canvas.X / narrowest));
    }

    protected override void OnEnabled()
    {
        Screen.Resized += SetScreenSize;
        // Catches up on resizes missed while disabled.
        SetScreenSize();
    }

    protected override void OnDisabled() => Screen.Resized -= SetScreenSize;
}
