namespace Engine;

/// <summary>Anything visible in an interface: it fills its rectangle with triangles.</summary>
public abstract class Graphic : Component
{
    Color color = Color.White;
    Material? material;

    public RectTransform Rect => (RectTransform)Transform;

    [Authored]
    public Color Color
    {
        get => color;
        set
        {
            if (color == value) return;
            color = value;
            MarkChanged();
        }
    }

    public float Alpha
    {
        get => color.A;
        set => Color = color with { A = value };
    }

    /// <summary>Null is the plain interface material.</summary>
    [Authored]
    public Material? Material
    {
        get => material;
        set
        {
            if (material == value) return;
            material = value;
            MarkChanged();
        }
    }

    /// <summary>Whether a pointer over it stops here, seen or not.</summary>
    [Authored] public bool TakesHits { get; set; } = true;

    /// <summary>Grows with every change that needs new triangles.</summary>
    public int ContentVersion { get; private set; }

    /// <summary>What the material brings along, such as the picture of a camera.</summary>
    protected Texture? MaterialTexture => material.OrNull()?.Get<Texture>("_MainTex").OrNull();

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

    protected override void OnEnabled() => Canvas.MarkChanged(Transform);

    protected override void OnDisabled() => Canvas.MarkChanged(Transform);
}
