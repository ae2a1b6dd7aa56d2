namespace Kelto;

public static partial class SystemTools
{
    /// <summary>The screen for which the interface is drawn.</summary>
    public static readonly Vector2 ReferenceSize = new(1920, 1080);

    static float ReferenceRatio => ReferenceSize.X / ReferenceSize.Y;

    static float Ratio => (float)Screen.Width / Screen.Height;

    /// <summary>At most as wide as the reference.</summary>
    public static bool IsNarrow() => Ratio <= ReferenceRatio;

    /// <summary>In units of the interface: as high as the reference, and as wide or wider.</summary>
    public static Vector2 GetScreenResolution() => ReferenceSize with { X = IsNarrow() ? ReferenceSize.X : Ratio * ReferenceSize.Y };

    /// <summary>The part of it that no notch covers.</summary>
    public static Vector2 GetSafeAreaResolution()
    {
        var safe = Screen.SafeArea.Size;
        return ReferenceSize with { X = IsNarrow() ? (ReferenceSize.Y - (Screen.Width - safe.X)) * ReferenceRatio : safe.X / safe.Y * ReferenceSize.Y };
    }
}
