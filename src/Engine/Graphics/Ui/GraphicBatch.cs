namespace Engine;

/// <summary>UI elements with the same texture, material and mask, which are rendered with one draw call.</summary>
sealed class GraphicBatch
{
    static readonly Material defaultMaterial = new(Shader.Default);

    readonly List<CachedGraphic> members = [];
    Material material = defaultMaterial;
    Bounds area;
    int textureVersion;

    public IReadOnlyList<CachedGraphic> Members => members;

    public Texture? Texture { get; private set; }

    public GraphicMask? Mask { get; private set; }

    public MeshGraphic? Model { get; private set; }

    public int FirstIndex { get; set; }

    public int IndexCount { get; set; }

    public void Begin(CachedGraphic graphic)
    {
        Clear();
        (material, Texture, Mask, Model) = (graphic.Material ?? defaultMaterial, graphic.Texture, graphic.Clip?.Mask, graphic.Model);
        Add(graphic);
    }

    public void Add(CachedGraphic graphic)
    {
        members.Add(graphic);
        area = area.Including(graphic.Area);
    }

    /// <summary>Removes all references, so that unused objects can be freed.</summary>
    public void Clear()
    {
        members.Clear();
        (material, Texture, Mask, Model, area) = (defaultMaterial, null, null, null, Bounds.Empty);
    }

    public bool CanAdd(CachedGraphic graphic)
        => ReferenceEquals(Texture, graphic.Texture) && ReferenceEquals(material, graphic.Material ?? defaultMaterial) && ReferenceEquals(Mask, graphic.Clip?.Mask)
            && Model is null && graphic.Model is null;

    /// <summary>Returns whether a UI element overlaps any element of this batch.</summary>
    public bool Overlaps(CachedGraphic graphic)
    {
        if (!area.Touches(graphic.Area)) return false;
        foreach (var member in members)
            if (member.Area.Touches(graphic.Area)) return true;
        return false;
    }

    /// <summary>Returns whether the batch looks the same as at the last call, provided that its triangles have not changed.</summary>
    public bool IsUnchanged()
    {
        var isSame = textureVersion == (Texture?.Version ?? 0);
        textureVersion = Texture?.Version ?? 0;
        return isSame && Model is null && material == defaultMaterial && Texture is not RenderTexture && Mask?.Graphic.Texture is not RenderTexture;
    }

    /// <summary>True if all elements of the batch are opaque.</summary>
    public bool IsOpaque => Texture is { IsOpaque: true } && material.Shader.KeepsOpacity && Mask is null;

    public void AddTo(DrawList draws, in Draw draw)
    {
        if (Model is { } model) model.AddTo(draws, draw, model.Transform.World);
        else draws.Add(draw with { FirstIndex = FirstIndex, IndexCount = IndexCount, Texture = Texture, Material = material, IsOpaque = IsOpaque });
    }
}
