namespace Engine;

public enum LightKind { Sun, Lamp }

/// <summary>
/// A light source. The sun shines everywhere in its forward direction and casts shadows; a lamp has a limited range. Only the first sun and the first six lamps
/// that are enabled apply.
/// </summary>
public sealed class Light : Component
{
    static readonly List<Light> running = [];

    [Authored] public LightKind Kind { get; set; }

    [Authored] public Color Color { get; set; } = Color.White;

    [Authored] public float Intensity { get; set; } = 1;

    /// <summary>Range of a lamp, or the width of the area with shadows around the characters, in world units.</summary>
    [Authored] public float Range { get; set; } = 14;

    /// <summary>Strength of the sun's shadows, from 0 to 1.</summary>
    [Authored] public float Shadows { get; set; } = 1;

    /// <summary>Light that comes from all directions. It gives the shadows their color.</summary>
    public static Color Ambient
    {
        get => Material.Globals.Get<Color>("_Ambient");
        set => Material.Globals.Set("_Ambient", value);
    }

    internal static List<Light> Running => running;

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);
}
