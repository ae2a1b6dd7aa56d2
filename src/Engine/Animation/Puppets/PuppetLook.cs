namespace Engine;

/// <summary>What a part of a puppet shows in a certain mood or pose.</summary>
public sealed class PuppetLook
{
    [Authored] public string Name { get; set; } = "";

    [Authored] public Sprite? Sprite { get; set; }

    /// <summary>From the object of the part to the middle of the sprite.</summary>
    [Authored] public Vector2 Offset { get; set; }
}
