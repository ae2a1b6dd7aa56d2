namespace Engine;

/// <summary>UI elements with the same texture, material and mask, which are rendered with one draw call.</summary>
sealed class DrawnRun
{
    static readonly Material plain = new(Shader.Picture);

    readonly List<DrawnGraphic> members = [];
    Material material = plain;
    Bounds area;
    int textureVersion;

    public IReadOnlyList<DrawnGraphic> Members => members;

    public Texture? Texture { get; private set; }

    public Cover? Cover { get; private set; }

    public MeshGraphic? Model { get; private set; }

    public int FirstIndex { get; set; }

    public int IndexCount { get; set; }

    public void Begin(DrawnGraphic graphic)
    {
        Clear();
        (material, Texture, Cover, Model) = (graphic.Material ?? plain, graphic.Texture, graphic.Clip?.Cover, graphic.Model);
        Add(graphic);
    }

    public void Add(DrawnGraphic graphic)
    {
        members.Add(graphic);
        area = area.Including(graphic.Area);
    }

    /// <summary>Removes all references, so that unused objects can be freed.</summary>
    public void Clear()
    {
        members.Clear();
        (material, Texture, Cover, Model, area) = (plain, null, null, null, Bounds.Empty);
    }

    public bool LooksLike(DrawnGraphic graphic)
        => ReferenceEquals(Texture, graphic.Texture) && ReferenceEquals(material, graphic.Material ?? plain) && ReferenceEquals(Cover, graphic.Clip?.Cover)
            && Model is null && graphic.Model is null;

    /// <summary>Returns whether a UI element overlaps any element of this batch.</summary>
    public bool Touches(DrawnGraphic graphic)
    {
        if (!area.Touches(graphic.Area)) return false;
        foreach (var member in members)
            if (member.Area.Touches(graphic.Area)) return true;
        return false;
    }

    /// <summary>Returns whether the batch looks the same as at the last call, provided that its triangles have not changed.</summary>
    public bool IsStill()
    {
        var isSame = textureVersion == (Texture?.Version ?? 0);
        textureVersion = Texture?.Version ?? 0;
        return isSame && Model is null && material == plain && Texture is not RenderTexture && Cover?.Picture.Texture is not RenderTexture;
    }

    /// <summary>True if all elements of the batch are opaque.</summary>
    public bool IsSolid => Texture is { IsSolid: true } && material.Shader.KeepsSolid && Cover is null;

    public void AddTo(DrawList draws, in Draw place)
    {
        if (Model is { } model) model.AddTo(draws, place, model.Transform.World);
        else draws.Add(place with { FirstIndex = FirstIndex, IndexCount = IndexCount, Texture = Texture, Material = material, IsSolid = IsSolid });
    }
}
