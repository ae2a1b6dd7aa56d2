namespace Engine;

public enum LightKind { Sun, Lamp }

/// <summary>The sun shines along its forward direction everywhere and casts the shadows; lamps reach only so far. The first running sun counts.</summary>
public sealed class Light : Component
{
    [Authored] public LightKind Kind { get; set; }

    [Authored] public Color Color { get; set; } = Color.White;

    [Authored] public float Intensity { get; set; } = 1;

    /// <summary>How far a lamp reaches.</summary>
    [Authored] public float Range { get; set; } = 3.6f;

    [Authored] public bool CastsShadows { get; set; } = true;
}
