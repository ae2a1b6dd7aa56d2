namespace Engine;

/// <summary>The running components of an object that affect its size.</summary>
readonly record struct LayoutParts(RectTransform Rect, LayoutSize? Size, Layout? Layout, SizeFitter? Fitter, Graphic? Graphic)
{
    /// <summary>True if a layout on the parent arranges the object.</summary>
    public bool IsArranged => Rect.Object.ActiveSelf && Size is not { IsIgnored: true };

    public static LayoutParts Of(RectTransform rect)
    {
        var (size, layout, fitter, graphic) = (default(LayoutSize), default(Layout), default(SizeFitter), default(Graphic));
        var components = rect.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.IsRunning) continue;
            if (component is Graphic foundGraphic) graphic = foundGraphic;
            else if (component is Layout foundLayout) layout = foundLayout;
            else if (component is SizeFitter foundFitter) fitter = foundFitter;
            else if (component is LayoutSize foundSize) size = foundSize;
        }
        return new LayoutParts(rect, size, layout, fitter, graphic);
    }

    public bool Fits(int axis) => Fitter?.Fits(axis) ?? false;

    /// <summary>
    /// Returns the preferred width (axis 0) or height (axis 1). <see cref="LayoutSize"/> has priority, then a layout, then the content of a UI element, then
    /// the current size.
    /// </summary>
    public float GetPreferredSize(int axis)
    {
        if (Size?.GetPreferredSize(axis) is { } asked) return asked;
        if (Layout is not null) return Layout.GetPreferredSize(axis);
        if (Graphic is null) return Rect.Size[axis];
        return axis == 0 ? Graphic.PreferredWidth : Graphic.GetPreferredHeight(Rect.Width);
    }
}
