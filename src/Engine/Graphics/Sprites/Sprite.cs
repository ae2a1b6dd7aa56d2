namespace Engine;

/// <summary>A part of a texture, to be drawn as a picture. The borders (left, bottom, right, top) keep their size when it is stretched.</summary>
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

    /// <summary>In pixels of the texture, from its lower left corner.</summary>
    public Rect Area { get; }

    /// <summary>In pixels of the texture, like the area.</summary>
    public Vector4 Border { get; }

    /// <summary>In shares of the area.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>Pixels for each unit of the interface. Pictures drawn finer than they are shown have more than 1.</summary>
    public float Density { get; init; } = 1;

    /// <summary>Size in units of the interface.</summary>
    public Vector2 Size => Area.Size / Density;

    /// <summary>The area as shares of the texture, from its upper left corner.</summary>
    internal Rect Uv
    {
        get
        {
            var texture = new Vector2(Texture.Width, Texture.Height);
            return new Rect(new Vector2(Area.Min.X, texture.Y - Area.Max.Y) / texture, Area.Size / texture);
        }
    }
}
