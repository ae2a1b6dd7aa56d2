namespace Engine;

/// <summary>Shows a whole texture or a part of it, such as what a camera has drawn.</summary>
public sealed class RawImage : Graphic
{
    Texture? picture;
    Rect area = new(0, 0, 1, 1);

    [Authored]
    public Texture? Picture
    {
        get => picture;
        set
        {
            if (picture == value) return;
            picture = value;
            MarkChanged();
        }
    }

    /// <summary>In shares of the texture, from its lower left corner.</summary>
    public Rect Area
    {
        get => area;
        set
        {
            if (area == value) return;
            area = value;
            MarkChanged();
        }
    }

    public override Texture? Texture => picture.OrNull() ?? MaterialTexture;

    public override void Build(TriangleList triangles)
    {
        if (Texture is not null) triangles.AddQuad(Rect.Rect, new Rect(area.Min.X, 1 - area.Max.Y, area.Width, area.Height), Color.ToBytes());
    }
}
