namespace Engine;

/// <summary>
/// Arranges its children in a row or column. It can also set their sizes: along the line, each child has its preferred length and a part of the remaining
/// space. Across the line, each child fills the layout.
/// </summary>
public abstract class LineLayout : Layout
{
    readonly List<RectTransform> members = [];
    readonly List<float> sizes = [];

    /// <summary>Axis of the line: 0 for a row, 1 for a column.</summary>
    internal abstract int Axis { get; }

    [Authored] public float Spacing { get; set => Change(ref field, value); }

    [Authored] public bool SetsWidths { get; set => Change(ref field, value); }

    [Authored] public bool SetsHeights { get; set => Change(ref field, value); }

    internal override bool Sets(int axis) => axis == 0 ? SetsWidths : SetsHeights;

    internal override float GetPreferredSize(int axis)
    {
        var (sum, maxSize) = (-Spacing, 0f);
        foreach (var member in Members)
        {
            var size = Layouts.GetSize(member, axis, Sets(axis));
            sum += size + Spacing;
            maxSize = MathF.Max(maxSize, size);
        }
        return GetPadding(axis) + (axis == Axis ? MathF.Max(sum, 0) : maxSize);
    }

    internal override void Arrange(int axis)
    {
        members.Clear();
        members.AddRange(Members);
        if (axis == Axis) ArrangeAlong();
        else ArrangeAcross(axis);
    }

    void ArrangeAlong()
    {
        sizes.Clear();
        var remaining = GetSpace(Axis) + Spacing;
        foreach (var member in members)
        {
            var size = Layouts.GetSize(member, Axis, Sets(Axis));
            sizes.Add(size);
            remaining -= size + Spacing;
        }
        if (Sets(Axis)) remaining = remaining > 0 ? Stretch(remaining) : Shrink(remaining);

        var position = Start(Axis, remaining);
        for (var i = 0; i < members.Count; i++)
        {
            Place(members[i], Axis, position, sizes[i]);
            position += sizes[i] + Spacing;
        }
    }

    void ArrangeAcross(int axis)
    {
        var available = GetSpace(axis);
        foreach (var member in members)
        {
            var size = Sets(axis) ? LayoutParts.Of(member).Size?.GetPreferredSize(axis) ?? available : Layouts.GetSize(member, axis, isSet: false);
            Place(member, axis, Start(axis, available - size), size);
        }
    }

    float Stretch(float remaining)
    {
        var stretchSum = members.Sum(StretchOf);
        if (stretchSum <= 0) return remaining;
        for (var i = 0; i < members.Count; i++) sizes[i] += remaining * StretchOf(members[i]) / stretchSum;
        return 0;

        static float StretchOf(RectTransform member) => LayoutParts.Of(member).Size?.Stretch ?? 0;
    }

    /// <summary>Shortens the children evenly if they need more space than there is, but not below their minimum lengths.</summary>
    float Shrink(float remaining)
    {
        var shrinkable = 0f;
        for (var i = 0; i < members.Count; i++) shrinkable += GetShrinkableLength(i);
        if (shrinkable <= 0) return remaining;
        var fraction = MathF.Min(-remaining / shrinkable, 1);
        for (var i = 0; i < members.Count; i++) sizes[i] -= GetShrinkableLength(i) * fraction;
        return remaining + shrinkable * fraction;
    }

    float GetShrinkableLength(int index) => MathF.Max(sizes[index] - (LayoutParts.Of(members[index]).Size?.MinLength ?? 0), 0);
}
