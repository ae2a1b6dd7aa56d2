namespace Kelto;

/// <summary>
/// Keeps parts of a canvas inside the safe area of the screen, which has no notch, and covers the rest. It adapts to every screen size.
/// Its static members return the available size, in UI units.
/// </summary>
public sealed class ScreenSizeAdjustController : Component
{
    [Authored] public AutoScreenMask? autoScreenMask;

    /// <summary>Areas that are resized to the safe area.</summary>
    [Authored(Optional = true)] public List<RectTransform> safeAreas = [];

    /// <summary>Size of the whole screen, in UI units.</summary>
    public static Vector2 ScreenResolution => SystemTools.GetScreenResolution();

    public static Vector2 SafeAreaResolution => SystemTools.GetSafeAreaResolution();

    /// <summary>True if the aspect ratio is 16:9 or narrower.</summary>
    public static bool IsNarrow => SystemTools.IsNarrow();

    /// <summary>Returns the size at which a picture covers the safe area, in UI units.</summary>
    /// <param name="i_sizeDelta">
    /// Original size of the picture. If it is smaller than the reference size of the screen, the reference size is used instead.
    /// </param>
    public static Vector2 GetResolutionScalerValue(Vector2 i_sizeDelta)
    {
        var width = SafeAreaResolution.X;
        return new Vector2(width, MathF.Max(SystemTools.ReferenceSize.Y, i_sizeDelta.Y) * width / MathF.Max(SystemTools.ReferenceSize.X, i_sizeDelta.X));
    }

    public static Vector2 GetResolutionScale(Vector2 i_sizeDelta) => GetResolutionScalerValue(i_sizeDelta) / SystemTools.ReferenceSize;

    protected override void OnEnabled()
    {
        Screen.Resized += RefreshInfo;
        RefreshInfo();
    }

    protected override void OnDisabled() => Screen.Resized -= RefreshInfo;

    public void RefreshInfo()
    {
        foreach (var area in safeAreas) area.Size = SafeAreaResolution;
        autoScreenMask.OrNull()?.SetupMask(SafeAreaResolution);
    }
}
