namespace Engine;

/// <summary>
/// Reads position, size, rotation and scale of an object. All objects use the same attributes for them.
/// A rectangle without such attributes fills its parent, unless a layout arranges it. A side without a length has the preferred length of its content.
/// </summary>
static class Placement
{
    static readonly string[] rectNames = ["anchor", "pivot", "size", "width", "height", "margin"];
    static readonly string[] names = [.. rectNames, "at", "angles", "scale"];

    public static bool IsPlacement(string setting) => Array.IndexOf(names, setting) >= 0;

    /// <summary>
    /// Renames a position attribute if a component has a member with the same name, such as the size of particles. The attribute then sets this member instead
    /// of the rectangle.
    /// </summary>
    public static void LeaveToComponents(Element element, List<Type> types)
    {
        foreach (var type in types)
            foreach (var name in rectNames)
                if (element[name] is not null && Array.Exists(AuthoredMember.Of(type), member => member.IsCalled(name))) element.Rename(name, $"{type.Name}.{name}");
    }

    /// <summary>Returns whether the element has attributes that only a rectangle can have.</summary>
    public static bool NeedsRect(Element element) => element.Settings.Exists(setting => Array.IndexOf(rectNames, setting.Name) >= 0);

    public static void Apply(Element element, Transform transform, List<Problem> problems)
    {
        if (transform is RectTransform rect) ApplyRect(element, rect, problems);
        else if (Numbers(element, "at", problems, 3) is { } at) transform.LocalPosition = new Vector3(at);

        if (Numbers(element, "angles", problems, 3, 1) is { } angles)
            transform.LocalAngles = angles.Length == 3 ? new Vector3(angles) : new Vector3(0, 0, angles[0]);
        if (Numbers(element, "scale", problems, 3, 1) is { } scale)
            transform.LocalScale = scale.Length == 3 ? new Vector3(scale) : new Vector3(scale[0]);
    }

    /// <summary>Sets the sides without a length to the preferred length of a UI element.</summary>
    public static void SetPreferredSize(Element element, Graphic graphic)
    {
        var rect = graphic.Rect;
        var hasNoSize = element["size"] is null;
        // Use the anchors from the content file: a control on the object may have changed those of the rectangle.
        var (min, max) = Anchors(element, rect, []);
        if (hasNoSize && element["width"] is null && min.X == max.X && graphic.PreferredWidth is > 0 and var width) rect.Width = width;
        if (hasNoSize && element["height"] is null && min.Y == max.Y && graphic.GetPreferredHeight(rect.Width) is > 0 and var height)
            rect.Height = height;
    }

    static void ApplyRect(Element element, RectTransform rect, List<Problem> problems)
    {
        var (min, max) = Anchors(element, rect, problems);
        var anchorSize = max - min;
        (rect.AnchorMin, rect.AnchorMax) = (min, max);
        rect.Pivot = Numbers(element, "pivot", problems, 2) is { } pivot ? new Vector2(pivot) : (min + max) / 2;

        var size = Numbers(element, "size", problems, 2, 1) is { } both ? new Vector2(both[0], both[^1]) : 100 * (Vector2.One - anchorSize);
        if (Numbers(element, "width", problems, 1) is [var width]) size.X = width;
        if (Numbers(element, "height", problems, 1) is [var height]) size.Y = height;
        rect.SizeOffset = size;

        if (Numbers(element, "at", problems, 2, 3) is { } at)
        {
            rect.AnchoredPosition = new Vector2(at);
            if (at.Length == 3) rect.LocalPosition = rect.LocalPosition with { Z = at[2] };
        }
        if (Numbers(element, "margin", problems, 4, 1) is { } margin)
        {
            var lowMargin = new Vector2(margin[0], margin[1 % margin.Length]) * anchorSize;
            var highMargin = new Vector2(margin[2 % margin.Length], margin[^1]) * anchorSize;
            rect.SizeOffset -= lowMargin + highMargin;
            rect.AnchoredPosition += lowMargin * (Vector2.One - rect.Pivot) - highMargin * rect.Pivot;
        }
    }

    static (Vector2 Min, Vector2 Max) Anchors(Element element, RectTransform rect, List<Problem> problems)
    {
        var fillsParent = rect.Parent?.Object.Get<Layout>() is null && !element.Settings.Exists(setting => setting.Name is "anchor" or "at" or "size" or "width" or "height");
        var (min, max) = fillsParent ? (Vector2.Zero, Vector2.One) : (new Vector2(0.5f), new Vector2(0.5f));
        foreach (var word in (element["anchor"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            switch (word)
            {
                case "left": min.X = max.X = 0; break;
                case "right": min.X = max.X = 1; break;
                case "bottom": min.Y = max.Y = 0; break;
                case "top": min.Y = max.Y = 1; break;
                case "fill-x": (min.X, max.X) = (0, 1); break;
                case "fill-y": (min.Y, max.Y) = (0, 1); break;
                case "fill": (min, max) = (Vector2.Zero, Vector2.One); break;
                case "center": break;
                default:
                    problems.Add(new Problem(element.SourceLine, $"\"{word}\" is not a valid anchor. Use left, right, top, bottom, center, fill, fill-x or fill-y."));
                    break;
            }
        }
        return (min, max);
    }

    static float[]? Numbers(Element element, string name, List<Problem> problems, int count, int otherCount = 0)
    {
        if (element[name] is not { } text) return null;
        if (Values.Numbers(text) is { } numbers && (numbers.Length == count || numbers.Length == otherCount)) return numbers;
        var wanted = otherCount > 0 ? $"{Math.Min(count, otherCount)} or {Math.Max(count, otherCount)}" : $"{count}";
        problems.Add(new Problem(element.SourceLine, $"{name} must be {wanted} numbers with spaces between them, not \"{text}\"."));
        return null;
    }
}
