namespace Engine;

/// <summary>What an object asks of the layout above it, in place of what it would wish by itself.</summary>
public sealed class LayoutSize : Component
{
    [Authored] public float? WishedWidth { get; set => Change(ref field, value); }

    [Authored] public float? WishedHeight { get; set => Change(ref field, value); }

    /// <summary>How small it may get along a row or column where there is too little room.</summary>
    [Authored] public float Least { get; set => Change(ref field, value); }

    /// <summary>Its part of the room that is left along a row or column, against the parts of the others.</summary>
    [Authored] public float Share { get; set => Change(ref field, value); }

    /// <summary>Whether it keeps its own place.</summary>
    [Authored] public bool IsIgnored { get; set => Change(ref field, value); }

    /// <summary>Grows with every change.</summary>
    internal int Version { get; private set; }

    internal float? Wished(int axis) => axis == 0 ? WishedWidth : WishedHeight;

    void Change<T>(ref T field, T value)
    {
        field = value;
        Version++;
    }
}
