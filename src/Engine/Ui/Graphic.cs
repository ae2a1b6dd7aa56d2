namespace Engine;

/// <summary>Base class of all visible UI elements. Each fills its rectangle with triangles.</summary>
public abstract class Graphic : Component
{
    public RectTransform Rect => (RectTransform)Transform;

    [Authored] public Color Color { get; set => Change(ref field, value); } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color with { A = value };
    }

    /// <summary>The material with which the element is drawn. If it is null, the default UI material is used.</summary>
    [Authored] public Material? Material { get; set => Change(ref field, value); }

    /// <summary>True if taps stop at this element instead of reaching those behind it, even if it is transparent.</summary>
    [Authored] public bool TakesHits { get; set; } = true;

    /// <summary>Increases with every change after which the triangles must be rebuilt.</summary>
    public int ContentVersion { get; private set; }

    /// <summary>Texture of the material, for example the image of a camera; null if it has none.</summary>
    protected Texture? MaterialTexture => Material.OrNull()?.Get<Texture>("_MainTex").OrNull();

    /// <summary>The texture that the triangles use.</summary>
    public abstract Texture? Texture { get; }

    /// <summary>Adds the triangles, relative to the own rectangle. Only runs after a change.</summary>
    public abstract void Build(TriangleList triangles);

    /// <summary>Data that the renderer caches for this element.</summary>
    internal CachedGraphic? Cache { get; set; }

    public void MarkChanged() => ContentVersion++;

    /// <summary>Preferred width in UI units, which layouts use. 0 if the element has none.</summary>
    public virtual float PreferredWidth => 0;

    /// <summary>Returns the preferred height at a given width, both in UI units. Layouts use it. 0 if the element has none.</summary>
    public virtual float GetPreferredHeight(float width) => 0;

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkChanged();
    }

    protected override void OnEnabled() => Canvas.MarkChanged(Transform);

    protected override void OnDisabled() => Canvas.MarkChanged(Transform);
}
