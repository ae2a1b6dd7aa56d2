namespace Engine;

/// <summary>
/// Arranges its children in a row or column. If it sets their sizes, each child has its preferred length, shares the remaining space, and fills the line in the
/// other direction.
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
        var (sum, most) = (-Spacing, 0f);
        foreach (var member in Members)
        {
            var size = Layouts.GetSize(member, axis, Sets(axis));
            sum += size + Spacing;
            most = MathF.Max(most, size);
        }
        return GetPadding(axis) + (axis == Axis ? MathF.Max(sum, 0) : most);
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
        var left = GetSpace(Axis) + Spacing;
        foreach (var member in members)
        {
            var size = Layouts.GetSize(member, Axis, Sets(Axis));
            sizes.Add(size);
            left -= size + Spacing;
        }
        if (Sets(Axis)) left = left > 0 ? Stretch(left) : Shrink(left);

        var at = Start(Axis, left);
        for (var i = 0; i < members.Count; i++)
        {
            Place(members[i], Axis, at, sizes[i]);
            at += sizes[i] + Spacing;
        }
    }

    void ArrangeAcross(int axis)
    {
        var room = GetSpace(axis);
        foreach (var member in members)
        {
            var size = Sets(axis) ? LayoutParts.Of(member).Size?.GetPreferredSize(axis) ?? room : Layouts.GetSize(member, axis, isSet: false);
            Place(member, axis, Start(axis, room - size), size);
        }
    }

    float Stretch(float left)
    {
        var shares = members.Sum(Share);
        if (shares <= 0) return left;
        for (var i = 0; i < members.Count; i++) sizes[i] += left * Share(members[i]) / shares;
        return 0;

        static float Share(RectTransform member) => LayoutParts.Of(member).Size?.Stretch ?? 0;
    }

    /// <summary>Shortens the children evenly if they need more space than there is, but not below their minimum lengths.</summary>
    float Shrink(float left)
    {
        var spare = 0f;
        for (var i = 0; i < members.Count; i++) spare += GetShrinkableLength(i);
        if (spare <= 0) return left;
        var part = MathF.Min(-left / spare, 1);
        for (var i = 0; i < members.Count; i++) sizes[i] -= GetShrinkableLength(i) * part;
        return left + spare * part;
    }

    float GetShrinkableLength(int index) => MathF.Max(sizes[index] - (LayoutParts.Of(members[index]).Size?.MinLength ?? 0), 0);
}
