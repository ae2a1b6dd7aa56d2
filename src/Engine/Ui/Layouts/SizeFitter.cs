namespace Engine;

/// <summary>Makes its rectangle as large as what it shows or arranges.</summary>
public sealed class SizeFitter : LayoutPart
{
    [Authored] public bool FitsWidth { get; set => Change(ref field, value); }

    [Authored] public bool FitsHeight { get; set => Change(ref field, value); }

    internal bool Fits(int axis) => axis == 0 ? FitsWidth : FitsHeight;
}
