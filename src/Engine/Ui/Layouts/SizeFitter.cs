namespace Engine;

/// <summary>Sets the size of an object to the preferred size of its content.</summary>
public sealed class SizeFitter : LayoutPart
{
    [Authored] public bool FitsWidth { get; set => Change(ref field, value); }

    [Authored] public bool FitsHeight { get; set => Change(ref field, value); }

    internal bool Fits(int axis) => axis == 0 ? FitsWidth : FitsHeight;
}
