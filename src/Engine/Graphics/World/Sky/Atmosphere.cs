namespace Engine;

/// <summary>Fog, mist and ambient light of a scene. If several are enabled, the last one applies.</summary>
public sealed class Atmosphere : Component
{
    static readonly string[] names = ["_Fog", "_FogColor", "_HazeColor", "_Mist", "_Stage", "_Glow", "_GlowColor", "_Focus", "_RimColor", "_Ambient"];
    static readonly List<Atmosphere> running = [];

    public static Atmosphere? Current => running.LastOrDefault();

    /// <summary>Distances from the camera at which the fog starts and is opaque, then heights at which the mist starts and is opaque, in world units.</summary>
    [Authored] public Vector4 Fog { get; set; } = new(1000, 2000, -100, -200);

    [Authored] public Color FogColor { get; set; } = Color.Parse("#7D70A0");

    /// <summary>Color of the fog in the far distance.</summary>
    [Authored] public Color HazeColor { get; set; } = Color.Parse("#C79AAE");

    /// <summary>
    /// Makes the mist higher far from the origin. X is the radius, in world units, at which the mist begins to rise. Y is its rise per unit of distance beyond
    /// this radius.
    /// </summary>
    [Authored] public Vector2 Mist { get; set; } = new(7.2f, 0.16f);

    /// <summary>
    /// Radius of the area around the origin in which the characters act, in world units. Its middle is brighter, and the scenery around it is in mist. 0 for no
    /// such area.
    /// </summary>
    [Authored] public float Stage { get; set; }

    /// <summary>Light in the fog: its position (x, y, z) and its radius (w), in world units. The radius is 0 for none.</summary>
    [Authored] public Vector4 Glow { get; set; }

    [Authored] public Color GlowColor { get; set; } = Color.White;

    /// <summary>Distance from the camera at which objects start to blur, in world units; 0 for no blur.</summary>
    public float Focus { get; set; }

    [Authored] public Color Ambient { get; set; } = Color.Parse("#AD9CC4");

    [Authored] public Color Rim { get; set; } = Color.Parse("#9E94CC");

    /// <summary>Sends the values to the shaders. Call this after changing them.</summary>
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
