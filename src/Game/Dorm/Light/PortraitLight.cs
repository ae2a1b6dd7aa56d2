namespace Kelto.DormScene;

/// <summary>The light in which somebody is seen from near by: it comes from beside the viewer, and gives her a bright edge toward the room.</summary>
sealed class PortraitLight
{
    static readonly (string Name, Color Day, Color Night)[] colors =
    [
        ("_SunColor", Color.Parse("#FFF3E2"), Color.Parse("#D2AA96")),
        ("_Ambient", Color.Parse("#D3AEB4"), Color.Parse("#8A6E98")),
        ("_RimColor", Color.Parse("#FFE0AE"), Color.Parse("#9DB0FF")),
    ];

    /// <summary>How much brighter than its colour each light is, so that she stands out from the room.</summary>
    const float Strength = 1.07f;

    /// <summary>So much of the lamps of the room still reaches her.</summary>
    const float Lamps = 0.2f;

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

    /// <summary>For the camera that sees her.</summary>
    public Material Surroundings { get; } = new(Shader.Default, "Portrait");

    /// <param name="share">From the light of the room, 0, to her own, 1.</param>
    public void Show(float share)
    {
        foreach (var (name, day, night) in colors)
        {
            var goal = isNight ? night : day;
            Surroundings.Set(name, Vector4.Lerp(before[name], new Vector4(goal.R, goal.G, goal.B, 1) * Strength, share));
        }
        Surroundings.Set("_LampColors", [.. lamps.Select(color => color * float.Lerp(1, Lamps, share))]);
        var sun = before["_Sun"];
        Surroundings.Set("_Sun", new Vector4(Vector3.Lerp(new Vector3(sun.X, sun.Y, sun.Z), from, share).Normalized(), sun.W));
    }
}
