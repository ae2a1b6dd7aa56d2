namespace Engine;

/// <summary>Position and size of a UI object. Two anchors, which are points in the parent's rectangle, define where this rectangle is.</summary>
public sealed class RectTransform : Transform
{
    Vector2 anchorMin = new(0.5f);
    Vector2 anchorMax = new(0.5f);
    Vector2 pivot = new(0.5f);
    Vector2 anchoredPosition;
    Vector2 sizeOffset = new(100);
    Vector2 size;
    float depth;
    bool sizeIsKnown;
    int sizeVersion;

    internal RectTransform(SceneObject owner) : base(owner) { }

    /// <summary>Lower left anchor, as fractions of the parent's rectangle: (0, 0) is its lower left corner, (1, 1) its upper right one.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Resize(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Resize(ref anchorMax, value);
    }

    /// <summary>
    /// The point of this rectangle that <see cref="AnchoredPosition"/> places, and around which the rectangle rotates: (0, 0) is its lower left corner, (1, 1)
    /// its upper right one.
    /// </summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => Resize(ref pivot, value);
    }

    /// <summary>Position of the pivot relative to the anchors, in UI units.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set
        {
            if (anchoredPosition == value) return;
            anchoredPosition = value;
            Invalidate();
        }
    }

    /// <summary>
    /// Size of the rectangle minus the size of the area between its anchors. If both anchors are the same point, this is the size of the rectangle itself.
    /// </summary>
    public Vector2 SizeOffset
    {
        get => sizeOffset;
        set => Resize(ref sizeOffset, value);
    }

    public Vector2 Size
    {
        get
        {
            if (sizeIsKnown) return size;
            size = ParentSize * (anchorMax - anchorMin) + sizeOffset;
            sizeIsKnown = true;
            return size;
        }
        set => SizeOffset = value - ParentSize * (anchorMax - anchorMin);
    }

    public float Width
    {
        get => Size.X;
        set => Size = Size with { X = value };
    }

    public float Height
    {
        get => Size.Y;
        set => Size = Size with { Y = value };
    }

    /// <summary>The rectangle relative to its pivot.</summary>
    public Rect Rect => new(-pivot * Size, Size);

    /// <summary>Increases whenever the size or the pivot changes.</summary>
    public int SizeVersion
    {
        get
        {
            _ = Size;
            return sizeVersion;
        }
    }

    /// <summary>Offset from the lower left anchor to the lower left corner of this rectangle, in UI units.</summary>
    public Vector2 InsetMin
    {
        get => anchoredPosition - sizeOffset * pivot;
        set
        {
            var change = value - InsetMin;
            SizeOffset -= change;
            AnchoredPosition += change * (Vector2.One - pivot);
        }
    }

    /// <summary>Offset from the upper right anchor to the upper right corner of this rectangle, in UI units.</summary>
    public Vector2 InsetMax
    {
        get => anchoredPosition + sizeOffset * (Vector2.One - pivot);
        set
        {
            var change = value - InsetMax;
            SizeOffset += change;
            AnchoredPosition += change * pivot;
        }
    }

    public override Vector3 LocalPosition
    {
        get => new(AnchorPoint + anchoredPosition, depth);
        set
        {
            var position = new Vector2(value.X, value.Y) - AnchorPoint;
            if (position == anchoredPosition && depth == value.Z) return;
            anchoredPosition = position;
            depth = value.Z;
            Invalidate();
        }
    }

    internal override Vector3 Offset
    {
        get => new(anchoredPosition, depth);
        set
        {
            AnchoredPosition = new Vector2(value.X, value.Y);
            if (depth == value.Z) return;
            depth = value.Z;
            Invalidate();
        }
    }

    /// <summary>The canvas on this object, if it is running; otherwise null.</summary>
    internal Canvas? Canvas { get; set; }

    /// <summary>Fills the parent, except for a margin on each side.</summary>
    public void Fill(float margin = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        AnchoredPosition = Vector2.Zero;
        SizeOffset = new Vector2(-2 * margin);
    }

    /// <summary>Returns the corners in this order: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = ToWorld(new Vector3(rect.Min, 0));
        corners[1] = ToWorld(new Vector3(rect.Min.X, rect.Max.Y, 0));
        corners[2] = ToWorld(new Vector3(rect.Max, 0));
        corners[3] = ToWorld(new Vector3(rect.Max.X, rect.Min.Y, 0));
    }

    Vector2 ParentSize => Parent is RectTransform parent ? parent.Size : Vector2.Zero;

    Vector2 AnchorPoint
    {
        get
        {
            if (Parent is not RectTransform parent) return Vector2.Zero;
            var rect = parent.Rect;
            return rect.Min + rect.Size * (anchorMin + (anchorMax - anchorMin) * pivot);
        }
    }

    void Resize(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        InvalidateSize();
    }

    /// <summary>
    /// Marks the size of this rectangle and its children as unknown, so that it is calculated again when it is next needed. Does nothing if the size is already
    /// unknown, because the sizes of the children are then unknown, too.
    /// </summary>
    void InvalidateSize()
    {
        Invalidate();
        if (!sizeIsKnown) return;
        sizeIsKnown = false;
        sizeVersion++;
        foreach (var child in Children)
            if (child is RectTransform rect) rect.InvalidateSize();
    }

    internal override void TakePlacement(Transform other)
    {
        if (other is RectTransform rect)
        {
            (AnchorMin, AnchorMax, Pivot, SizeOffset) = (rect.anchorMin, rect.anchorMax, rect.pivot, rect.sizeOffset);
            (AnchoredPosition, depth) = (rect.anchoredPosition, rect.depth);
        }
        LocalRotation = other.LocalRotation;
        LocalScale = other.LocalScale;
    }

    internal override void ParentChanged() => InvalidateSize();
}
