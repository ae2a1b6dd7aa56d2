namespace Engine;

/// <summary>An alternative drawing of a puppet part, for a mood or pose.</summary>
public sealed class PuppetLook
{
    [Authored] public string Name { get; set; } = "";

    [Authored] public Sprite? Sprite { get; set; }

    /// <summary>Offset from the object of the part to the center of the sprite.</summary>
    [Authored] public Vector2 Offset { get; set; }
}
