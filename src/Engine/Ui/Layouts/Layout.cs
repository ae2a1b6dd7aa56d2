namespace Engine;

/// <summary>Base class of layouts. A layout arranges its active children in their order.</summary>
public abstract class Layout : LayoutPart
{
    /// <summary>Free space at the left, bottom, right and top, in UI units.</summary>
    [Authored] public Vector4 Padding { get; set => Change(ref field, value); }

    /// <summary>Position of the children if they do not fill the rectangle.</summary>
    [Authored] public Alignment Align { get; set => Change(ref field, value); }

    /// <summary>Returns whether the layout sets the width (axis 0) or height (axis 1) of its children.</summary>
    internal abstract bool Sets(int axis);

    /// <summary>Returns the preferred width (axis 0) or height (axis 1) of the layout.</summary>
    internal abstract float GetPreferredSize(int axis);

    /// <summary>Arranges the children from left to right (axis 0) or from top to bottom (axis 1).</summary>
    internal abstract void Arrange(int axis);

    /// <summary>The children that the layout arranges.</summary>
    internal IEnumerable<RectTransform> Members => Rect.Children.OfType<RectTransform>().Where(static child => LayoutParts.Of(child).IsArranged);

    private protected float GetPadding(int axis) => axis == 0 ? Padding.X + Padding.Z : Padding.Y + Padding.W;

    private protected float GetSpace(int axis) => Rect.Size[axis] - GetPadding(axis);

    /// <summary>Returns the position at which the first child starts.</summary>
    /// <param name="freeSpace">Free space that the children do not need.</param>
    private protected float Start(int axis, float freeSpace)
        => axis == 0 ? Padding.X + freeSpace * ((int)Align % 3) / 2 : Padding.W + freeSpace * ((int)Align / 3) / 2;

    /// <summary>Sets position and size of a child along one axis, measured from the upper left corner.</summary>
    private protected static void Place(RectTransform child, int axis, float start, float size)
    {
        var (min, max, sizeOffset, position) = (child.AnchorMin, child.AnchorMax, child.SizeOffset, child.AnchoredPosition);
        min[axis] = max[axis] = axis;
        sizeOffset[axis] = size;
        position[axis] = axis == 0 ? start + child.Pivot.X * size : -start - (1 - child.Pivot.Y) * size;
        (child.AnchorMin, child.AnchorMax, child.SizeOffset, child.AnchoredPosition) = (min, max, sizeOffset, position);
    }
}
