namespace Engine;

public enum LightKind { Sun, Lamp }

/// <summary>The sun shines along its forward direction everywhere and casts the shadows; lamps reach only so far. The first running sun counts, and six lamps.</summary>
public sealed class Light : Component
{
    static readonly List<Light> running = [];

    [Authored] public LightKind Kind { get; set; }

    [Authored] public Color Color { get; set; } = Color.White;

    [Authored] public float Intensity { get; set; } = 1;

    /// <summary>How far a lamp reaches, or the width of the ground that gets the sun's shadows.</summary>
    [Authored] public float Range { get; set; } = 14;

    /// <summary>How dark the sun's shadows are, from 0 to 1.</summary>
    [Authored] public float Shadows { get; set; } = 1;

    /// <summary>What comes from everywhere and colours all that the sun does not reach.</summary>
    public static Color Ambient
    {
        get => Material.Globals.Get<Color>("_Ambient");
        set => Material.Globals.Set("_Ambient", value);
    }

    internal static List<Light> Running => running;

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);
}
