namespace Kelto;

public static partial class SystemTools
{
    /// <summary>Screen size for which the UI is designed, in UI units.</summary>
    public static readonly Vector2 ReferenceSize = new(1920, 1080);

    static float ReferenceRatio => ReferenceSize.X / ReferenceSize.Y;

    static float Ratio => (float)Screen.Width / Screen.Height;

    /// <summary>Returns true if the aspect ratio of the screen is 16:9 or narrower.</summary>
    public static bool IsNarrow() => Ratio <= ReferenceRatio;

    /// <summary>Returns the size of the screen, in UI units. The height is always 1080.</summary>
    public static Vector2 GetScreenResolution() => ReferenceSize with { X = IsNarrow() ? ReferenceSize.X : Ratio * ReferenceSize.Y };

    /// <summary>Returns the part of the screen that no notch covers, in UI units.</summary>
    public static Vector2 GetSafeAreaResolution()
    {
        var safe = Screen.SafeArea.Size;
        return ReferenceSize with { X = IsNarrow() ? (ReferenceSize.Y - (Screen.Width - safe.X)) * ReferenceRatio : safe.X / safe.Y * ReferenceSize.Y };
    }
}
