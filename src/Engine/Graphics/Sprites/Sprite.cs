namespace Engine;

/// <summary>An image that is a part of a texture.</summary>
public sealed class Sprite : EngineObject
{
    public Sprite(string name, Texture texture, Rect? area = null, Vector4 border = default)
    {
        Name = name;
        Texture = texture;
        Area = area ?? new Rect(0, 0, texture.Width, texture.Height);
        Border = border;
    }

    public Texture Texture { get; }

    /// <summary>Position and size of the sprite in its texture, in pixels from the lower left corner.</summary>
    public Rect Area { get; }

    /// <summary>Width of the borders (left, bottom, right, top), in pixels of the texture. Borders keep their size when the sprite is stretched.</summary>
    public Vector4 Border { get; }

    /// <summary>Position of the pivot, as fractions of the width and height.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>Pixels per UI unit. Sprites with a higher resolution than usual have more than 1.</summary>
    public float Density { get; init; } = 1;

    /// <summary>Displayed size, in UI units.</summary>
    public Vector2 Size => Area.Size / Density;

    /// <summary>The area in texture coordinates (0 to 1), from the upper left corner.</summary>
    internal Rect Uv
    {
        get
        {
            var texture = new Vector2(Texture.Width, Texture.Height);
            return new Rect(new Vector2(Area.Min.X, texture.Y - Area.Max.Y) / texture, Area.Size / texture);
        }
    }
}
