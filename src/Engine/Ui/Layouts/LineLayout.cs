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
    internal abstract int Along { get; }

    [Authored] public float Spacing { get; set => Change(ref field, value); }

    [Authored] public bool SetsWidths { get; set => Change(ref field, value); }

    [Authored] public bool SetsHeights { get; set => Change(ref field, value); }

    internal override bool Sets(int axis) => axis == 0 ? SetsWidths : SetsHeights;

    internal override float Wished(int axis)
    {
        var (sum, most) = (-Spacing, 0f);
        foreach (var member in Members)
        {
            var size = Layouts.SizeOf(member, axis, Sets(axis));
            sum += size + Spacing;
            most = MathF.Max(most, size);
        }
        return PaddingAt(axis) + (axis == Along ? MathF.Max(sum, 0) : most);
    }

    internal override void Arrange(int axis)
    {
        members.Clear();
        members.AddRange(Members);
        if (axis == Along) ArrangeAlong();
        else ArrangeAcross(axis);
    }

    void ArrangeAlong()
    {
        sizes.Clear();
        var left = Room(Along) + Spacing;
        foreach (var member in members)
        {
            var size = Layouts.SizeOf(member, Along, Sets(Along));
            sizes.Add(size);
            left -= size + Spacing;
        }
        if (Sets(Along)) left = left > 0 ? ShareOut(left) : Squeeze(left);

        var at = Start(Along, left);
        for (var i = 0; i < members.Count; i++)
        {
            Place(members[i], Along, at, sizes[i]);
            at += sizes[i] + Spacing;
        }
    }

    void ArrangeAcross(int axis)
    {
        var room = Room(axis);
        foreach (var member in members)
        {
            var size = Sets(axis) ? LayoutParts.Of(member).Size?.Wished(axis) ?? room : Layouts.SizeOf(member, axis, isSet: false);
            Place(member, axis, Start(axis, room - size), size);
        }
    }

    float ShareOut(float left)
    {
        var shares = members.Sum(Share);
        if (shares <= 0) return left;
        for (var i = 0; i < members.Count; i++) sizes[i] += left * Share(members[i]) / shares;
        return 0;

        static float Share(RectTransform member) => LayoutParts.Of(member).Size?.Share ?? 0;
    }

    /// <summary>Shortens the children evenly if they need more space than there is, but not below their minimum lengths.</summary>
    float Squeeze(float left)
    {
        var spare = 0f;
        for (var i = 0; i < members.Count; i++) spare += SpareOf(i);
        if (spare <= 0) return left;
        var part = MathF.Min(-left / spare, 1);
        for (var i = 0; i < members.Count; i++) sizes[i] -= SpareOf(i) * part;
        return left + spare * part;
    }

    float SpareOf(int index) => MathF.Max(sizes[index] - (LayoutParts.Of(members[index]).Size?.Least ?? 0), 0);
}
