namespace Engine;

/// <summary>
/// Base class of components that set the size or position of rectangles. They are updated after every change that affects them, before the next frame is drawn.
/// </summary>
public abstract class LayoutPart : Component
{
    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Increases when a setting changes and when the component is enabled.</summary>
    internal int Version { get; private set; }

    /// <summary>Hash of everything that affected the last update.</summary>
    internal int? LastHash { get; set; }

    protected override void OnEnabled()
    {
        Version++;
        Layouts.Add(this);
    }

    protected override void OnDisabled() => Layouts.Remove(this);

    protected void Change<T>(ref T field, T value)
    {
        field = value;
        Version++;
    }
}
