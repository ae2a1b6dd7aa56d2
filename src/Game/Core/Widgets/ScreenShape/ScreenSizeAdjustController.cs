namespace Kelto;

/// <summary>
/// Keeps the parts of a canvas that must not lie under a notch within the safe area, and covers what is left beside it, at any size of the
/// screen. Its static members tell other code how much room there is, in units of the interface.
/// </summary>
public sealed class ScreenSizeAdjustController : Component
{
    [Authored] public AutoScreenMask? autoScreenMask;

    /// <summary>These get the size of the safe area.</summary>
    [Authored(Optional = true)] public List<RectTransform> safeAreas = [];

    /// <summary>What the interface is laid out for on this screen.</summary>
    public static Vector2 ScreenResolution => SystemTools.GetScreenResolution();

    public static Vector2 SafeAreaResolution => SystemTools.GetSafeAreaResolution();

    /// <summary>At most as wide as 16 : 9.</summary>
    public static bool IsNarrow => SystemTools.IsNarrow();

    /// <summary>The size at which a picture for the usual screen covers the safe area.</summary>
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
