namespace Engine;

/// <summary>Shows a texture or a part of it, for example the image of a camera.</summary>
public sealed class RawImage : Graphic
{
    [Authored] public Texture? Picture { get; set => Change(ref field, value); }

    /// <summary>The visible part as fractions of the texture, from its lower left corner.</summary>
    public Rect Area { get; set => Change(ref field, value); } = new(0, 0, 1, 1);

    public override Texture? Texture => Picture.OrNull() ?? MaterialTexture;

    public override void Build(TriangleList triangles)
    {
        if (Texture is not null) triangles.AddQuad(Rect.Rect, new Rect(Area.Min.X, 1 - Area.Max.Y, Area.Width, Area.Height), Color.ToBytes());
    }
}
