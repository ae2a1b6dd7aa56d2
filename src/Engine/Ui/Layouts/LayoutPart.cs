namespace Engine;

/// <summary>Something that gives rectangles their sizes and places. It follows whatever these depend on, before the next frame is drawn.</summary>
public abstract class LayoutPart : Component
{
    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Grows with every change of a setting, and when it is switched on.</summary>
    internal int Version { get; private set; }

    /// <summary>What it depended on when it was last arranged.</summary>
    internal int? Seen { get; set; }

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
