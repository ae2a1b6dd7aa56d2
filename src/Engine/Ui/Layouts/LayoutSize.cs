namespace Engine;

/// <summary>Overrides the preferred size of an object in the layout of its parent.</summary>
public sealed class LayoutSize : Component
{
    [Authored] public float? PreferredWidth { get; set => Change(ref field, value); }

    [Authored] public float? PreferredHeight { get; set => Change(ref field, value); }

    /// <summary>Minimum length in a row or column with too little space, in UI units.</summary>
    [Authored] public float MinLength { get; set => Change(ref field, value); }

    /// <summary>How much of the remaining space in a row or column the object receives, in proportion to the values of its siblings.</summary>
    [Authored] public float Stretch { get; set => Change(ref field, value); }

    /// <summary>True if the layout should ignore the object.</summary>
    [Authored] public bool IsIgnored { get; set => Change(ref field, value); }

    /// <summary>Increases with every change of a setting, so that the layout of the parent detects the change.</summary>
    internal int Version { get; private set; }

    internal float? GetPreferredSize(int axis) => axis == 0 ? PreferredWidth : PreferredHeight;

    void Change<T>(ref T field, T value)
    {
        field = value;
        Version++;
    }
}
