namespace Engine;

/// <summary>Arranges the active children of its rectangle, in their order.</summary>
public abstract class Layout : LayoutPart
{
    /// <summary>Left, bottom, right, top.</summary>
    [Authored] public Vector4 Padding { get; set => Change(ref field, value); }

    /// <summary>Where the children stand in the room that they leave.</summary>
    [Authored] public Alignment Align { get; set => Change(ref field, value); }

    /// <summary>Whether the sizes of the children are given by it, or taken as they are.</summary>
    internal abstract bool Sets(int axis);

    /// <summary>The size that it would take by itself.</summary>
    internal abstract float Wished(int axis);

    /// <summary>Places the children from left to right (0) or from top to bottom (1).</summary>
    internal abstract void Arrange(int axis);

    /// <summary>The children that take part.</summary>
    internal IEnumerable<RectTransform> Members => Rect.Children.OfType<RectTransform>().Where(static child => LayoutParts.Of(child).TakesPart);

    private protected float PaddingAt(int axis) => axis == 0 ? Padding.X + Padding.Z : Padding.Y + Padding.W;

    private protected float Room(int axis) => Rect.Size[axis] - PaddingAt(axis);

    /// <summary>Where something begins that leaves that much of the room.</summary>
    private protected float Start(int axis, float left)
        => axis == 0 ? Padding.X + left * ((int)Align % 3) / 2 : Padding.W + left * ((int)Align / 3) / 2;

    /// <summary>Measured from the upper left corner.</summary>
    private protected static void Place(RectTransform child, int axis, float start, float size)
    {
        var (min, max, whole, place) = (child.AnchorMin, child.AnchorMax, child.SizeOffset, child.AnchoredPosition);
        min[axis] = max[axis] = axis;
        whole[axis] = size;
        place[axis] = axis == 0 ? start + child.Pivot.X * size : -start - (1 - child.Pivot.Y) * size;
        (child.AnchorMin, child.AnchorMax, child.SizeOffset, child.AnchoredPosition) = (min, max, whole, place);
    }
}
