namespace Engine;

/// <summary>A piece of a puppet. It turns about its object, and whatever is below the object turns with it.</summary>
public sealed class PuppetPart : Component
{
    [Authored] public Sprite? Sprite { get; set; }

    /// <summary>From the object to the middle of the sprite.</summary>
    [Authored] public Vector2 Offset { get; set; }

    [Authored] public Color Color { get; set; } = Color.White;

    /// <summary>Higher ones lie over lower ones, whatever hangs on what.</summary>
    [Authored] public int Order { get; set; }

    /// <summary>What it can show instead, see <see cref="Puppet.Wear"/>.</summary>
    [Authored(Optional = true)] public PuppetLook[] Looks { get; set; } = [];

    /// <summary>What it shows now; null for what was drawn.</summary>
    public PuppetLook? Worn { get; internal set; }

    /// <summary>A look without a sprite shows nothing.</summary>
    internal Sprite? Shown => Worn is null ? Sprite : Worn.Sprite;
}
