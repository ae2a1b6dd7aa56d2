namespace Engine;

/// <summary>The air of a place: fog, mist below the ground, and how its middle is lit. The last one enabled counts.</summary>
public sealed class Atmosphere : Component
{
    static readonly string[] names = ["_Fog", "_FogColor", "_HazeColor", "_Mist", "_Stage", "_Glow", "_GlowColor", "_Focus", "_RimColor", "_Ambient"];
    static readonly List<Atmosphere> running = [];

    public static Atmosphere? Current => running.LastOrDefault();

    /// <summary>From which distance to which the fog closes, then from which height down to which the mist does.</summary>
    [Authored] public Vector4 Fog { get; set; } = new(1000, 2000, -100, -200);

    [Authored] public Color FogColor { get; set; } = Color.Parse("#7D70A0");

    /// <summary>What the fog turns to far away.</summary>
    [Authored] public Color HazeColor { get; set; } = Color.Parse("#C79AAE");

    /// <summary>Beyond a radius the mist rises by a share of the distance.</summary>
    [Authored] public Vector2 Mist { get; set; } = new(7.2f, 0.16f);

    /// <summary>The radius of a ground whose middle is lit like a stage; 0 for none.</summary>
    [Authored] public float Stage { get; set; }

    /// <summary>A place round which the air of a stage is lit, and how far.</summary>
    [Authored] public Vector4 Glow { get; set; }

    [Authored] public Color GlowColor { get; set; } = Color.White;

    /// <summary>The distance from which things blur; 0 for none.</summary>
    public float Focus { get; set; }

    [Authored] public Color Ambient { get; set; } = Color.Parse("#AD9CC4");

    [Authored] public Color Rim { get; set; } = Color.Parse("#9E94CC");

    /// <summary>Makes changed values hold.</summary>
    public void Apply()
    {
        var globals = Material.Globals;
        globals.Set("_Fog", Fog);
        globals.Set("_FogColor", FogColor);
        globals.Set("_HazeColor", HazeColor);
        globals.Set("_Mist", new Vector4(Mist, 0, 0));
        globals.Set("_Stage", Stage);
        globals.Set("_Glow", Glow);
        globals.Set("_GlowColor", GlowColor);
        globals.Set("_Focus", Quality.HasEffects ? Focus : 0);
        globals.Set("_RimColor", Rim);
        Light.Ambient = Ambient;
    }

    protected override void OnEnabled()
    {
        running.Add(this);
        Apply();
    }

    protected override void OnDisabled()
    {
        running.Remove(this);
        if (Current is { } other) other.Apply();
        else
            foreach (var name in names) Material.Globals.Remove(name);
    }
}
