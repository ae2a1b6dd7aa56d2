namespace Engine;

/// <summary>Anything visible in an interface: it fills its rectangle with triangles.</summary>
public abstract class Graphic : Component
{
    public RectTransform Rect => (RectTransform)Transform;

    [Authored] public Color Color { get; set => Change(ref field, value); } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color with { A = value };
    }

    /// <summary>Null is the plain interface material.</summary>
    [Authored] public Material? Material { get; set => Change(ref field, value); }

    /// <summary>Whether a pointer over it stops here, seen or not.</summary>
    [Authored] public bool TakesHits { get; set; } = true;

    /// <summary>Grows with every change that needs new triangles.</summary>
    public int ContentVersion { get; private set; }

    /// <summary>What the material brings along, such as the picture of a camera.</summary>
    protected Texture? MaterialTexture => Material.OrNull()?.Get<Texture>("_MainTex").OrNull();

    /// <summary>What its triangles show.</summary>
    public abstract Texture? Texture { get; }

    /// <summary>Adds the triangles, in the space of the own rectangle. Not called while nothing has changed.</summary>
    public abstract void Build(TriangleList triangles);

    /// <summary>What the drawing keeps of it.</summary>
    internal DrawnGraphic? Drawn { get; set; }

    public void MarkChanged() => ContentVersion++;

    /// <summary>The width that it would take by itself.</summary>
    public virtual float WishedWidth => 0;

    /// <summary>The height that it would take by itself, were it that wide.</summary>
    public virtual float WishedHeight(float width) => 0;

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkChanged();
    }

    protected override void OnEnabled() => Canvas.MarkChanged(Transform);

    protected override void OnDisabled() => Canvas.MarkChanged(Transform);
}
