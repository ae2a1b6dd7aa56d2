namespace Engine;

/// <summary>A part of a puppet. It rotates around its object, together with the children of the object.</summary>
public sealed class PuppetPart : Component
{
    [Authored] public Sprite? Sprite { get; set; }

    /// <summary>Offset from the object to the center of the sprite.</summary>
    [Authored] public Vector2 Offset { get; set; }

    [Authored] public Color Color { get; set; } = Color.White;

    /// <summary>Parts with a higher number are drawn in front of others, independent of the hierarchy.</summary>
    [Authored] public int Order { get; set; }

    /// <summary>Alternative drawings, see <see cref="Puppet.SetLooks"/>.</summary>
    [Authored(Optional = true)] public PuppetLook[] Looks { get; set; } = [];

    /// <summary>The current alternative drawing; null for the default one.</summary>
    public PuppetLook? CurrentLook { get; internal set; }

    /// <summary>The current sprite. It is null if the current look hides the part.</summary>
    internal Sprite? CurrentSprite => CurrentLook is null ? Sprite : CurrentLook.Sprite;
}
