namespace Kelto.DormScene;

/// <summary>Lighting of a character in the close view. The light comes from beside the camera, and a rim light separates the character from the room.</summary>
sealed class PortraitLight
{
    static readonly (string Name, Color Day, Color Night)[] colors =
    [
        ("_SunColor", Color.Parse("#FFF3E2"), Color.Parse("#D2AA96")),
        ("_Ambient", Color.Parse("#D3AEB4"), Color.Parse("#8A6E98")),
        ("_RimColor", Color.Parse("#FFE0AE"), Color.Parse("#9DB0FF")),
    ];

    /// <summary>Factor for the brightness of all light colors, so that the character stands out from the room.</summary>
    const float Strength = 1.07f;

    /// <summary>Brightness of the room's lamps on a character in the close view, as a fraction of their normal brightness.</summary>
    const float RemainingLamps = 0.2f;

    readonly Dictionary<string, Vector4> before;
    readonly float[] lamps = Material.Globals.Get<float[]>("_LampColors") ?? [];
    readonly Vector3 from;
    readonly bool isNight = DormRenderSetting.GetInstance()?.nightSwitch == true;

    public PortraitLight(Transform eye)
    {
        before = colors.Select(static color => color.Name).Append("_Sun").ToDictionary(static name => name, Material.Globals.Get<Vector4>);
        from = (eye.Up * 0.48f - eye.Right * 0.4f - eye.Forward * 0.78f).Normalized();
        Show(0);
    }

    /// <summary>Shader values for the camera that renders the character.</summary>
    public Material Surroundings { get; } = new(Shader.Default, "Portrait");

    /// <summary>Fades from the lighting of the room (0) to the lighting of the close view (1).</summary>
    public void Show(float progress)
    {
        foreach (var (name, day, night) in colors)
        {
            var goal = isNight ? night : day;
            Surroundings.Set(name, Vector4.Lerp(before[name], new Vector4(goal.R, goal.G, goal.B, 1) * Strength, progress));
        }
        Surroundings.Set("_LampColors", [.. lamps.Select(color => color * float.Lerp(1, RemainingLamps, progress))]);
        var sun = before["_Sun"];
        Surroundings.Set("_Sun", new Vector4(Vector3.Lerp(new Vector3(sun.X, sun.Y, sun.Z), from, progress).Normalized(), sun.W));
    }
}
