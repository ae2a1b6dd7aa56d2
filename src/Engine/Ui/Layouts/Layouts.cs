namespace Engine;

/// <summary>Updates layouts after a change, but only those that it affects.</summary>
public static class Layouts
{
    // Maximum number of times that the layouts are updated in one frame. Without a limit, two layouts that keep changing each other would block the game.
    const int MaxPasses = 8;

    static readonly List<LayoutPart> running = [];
    static bool isUpdating;

    /// <summary>
    /// Updates all layouts immediately, for code that needs the new sizes at once. Without this call, layouts are updated before the next frame is drawn.
    /// </summary>
    public static void Update()
    {
        if (isUpdating) return;
        isUpdating = true;
        try
        {
            for (var i = 0; i < MaxPasses && UpdateOnce(); i++) { }
        }
        finally
        {
            isUpdating = false;
        }
    }

    internal static void Add(LayoutPart part) => running.Add(part);

    internal static void Remove(LayoutPart part) => running.Remove(part);

    /// <summary>Returns the width (axis 0) or height (axis 1) that a rectangle will have after the update.</summary>
    /// <param name="isSet">True if the parent layout sets this size.</param>
    internal static float GetSize(RectTransform rect, int axis, bool isSet)
    {
        var parts = LayoutParts.Of(rect);
        return isSet || parts.Fits(axis) ? parts.GetPreferredSize(axis) : rect.Size[axis];
    }

    static bool UpdateOnce()
    {
        var hasChanged = false;
        for (var i = 0; i < running.Count; i++) hasChanged |= Update(running[i]);
        return hasChanged;
    }

    /// <summary>Updates a layout if it has changed. Returns false if it has not changed, or after an error.</summary>
    static bool Update(LayoutPart part)
    {
        try
        {
            if (!IsTop(part) || part.LastHash == GetHash(part.Rect)) return false;
            Fit(part.Rect, 0);
            Fit(part.Rect, 1);
            part.LastHash = GetHash(part.Rect);
            return true;
        }
        catch (Exception exception)
        {
            Log.Error(exception);
            return false;
        }
    }

    /// <summary>
    /// Returns whether this component starts an update. It does not if another layout controls it: that of the parent, or that on the same object.
    /// </summary>
    static bool IsTop(LayoutPart part)
    {
        if (part is SizeFitter && LayoutParts.Of(part.Rect).Layout is not null) return false;
        return part.Rect.Parent is not RectTransform parent || LayoutParts.Of(parent).Layout is null || !LayoutParts.Of(part.Rect).IsArranged;
    }

    static void Fit(RectTransform rect, int axis)
    {
        var parts = LayoutParts.Of(rect);
        if (parts.Fits(axis))
        {
            var size = rect.Size;
            size[axis] = parts.GetPreferredSize(axis);
            rect.Size = size;
        }
        if (parts.Layout is not { } layout) return;
        layout.Arrange(axis);
        foreach (var member in layout.Members) Fit(member, axis);
    }

    /// <summary>Returns a hash of everything that affects the result of the layout.</summary>
    static int GetHash(RectTransform rect)
    {
        var hash = new HashCode();
        AddTo(ref hash, rect, LayoutParts.Of(rect), isSet: false);
        return hash.ToHashCode();
    }

    static void AddTo(ref HashCode hash, RectTransform rect, in LayoutParts parts, bool isSet)
    {
        hash.Add(rect.InstanceId);
        hash.Add(rect.SizeVersion);
        hash.Add(parts.Fitter?.Version ?? 0);
        if (parts.Size is { } size) hash.Add(size.Version);
        if ((isSet || parts.Fitter is not null) && parts.Graphic is { } graphic) hash.Add(graphic.ContentVersion);
        if (parts.Layout is not { } layout) return;

        hash.Add(layout.Version);
        var setsAny = layout.Sets(0) || layout.Sets(1);
        for (var i = 0; i < rect.Children.Count; i++)
            if (rect.Children[i] is RectTransform child && LayoutParts.Of(child) is { IsArranged: true } inner) AddTo(ref hash, child, inner, setsAny);
    }
}
