/*
 * Collects the running lights into global shader values and renders the sun's depth map. Prepare
 * writes the lamps first, then the sun, and calls DrawShadows only if quality, sun and main camera
 * allow it. That pass borrows the caller's view and draw list, so Prepare must run before either
 * is set up for the scene.
 */
namespace Engine;

/// <summary>Finds once a frame what lights the scene, draws the sun's shadows and tells all shaders.</summary>
static class Lighting
{
    const int MostLamps = 6;
    const int MapSize = 2048;

    /// <summary>
    /// Four floats for each lamp: position and range here, color times intensity in the other
    /// array.
    /// </summary>
    static readonly float[] lamps = new float[MostLamps * 4];
    static readonly float[] lampColors = new float[MostLamps * 4];
    static readonly Shader shadowShader = Shader.BuiltIn("Shadow");
    static readonly RenderTexture map = new("Shadows", MapSize, MapSize, TextureFormat.Depth);
    static readonly Camera sunEye = MakeSunEye();

    public static void Prepare(View view, DrawList draws)
    {
        Material.Globals.Set("_Clouds", Clouds.Texture);
        Light? sun = null;
        var count = 0;
        // Slots without a lamp this frame are left with a range of 0.
        Array.Clear(lamps);
        foreach (var light in Light.Running)
        {
            // Lamps beyond the sixth are dropped in the order of the running list, not by
            // distance.
            if (light.Kind == LightKind.Sun) sun ??= light;
            else if (count < MostLamps) Write(light, count++);
        }
        Material.Globals.Set("_Lamps", lamps);
        Material.Globals.Set("_LampColors", lampColors);
        if (sun is null) return;

        var hasShadows = Quality.Shadows != ShadowQuality.None && sun.Shadows > 0 && Camera.Main is not null;
        // The direction points toward the sun; the fourth component is the shadow strength, 0 when
        // no map is drawn.
        Material.Globals.Set("_Sun", new Vector4(-sun.Transform.Forward, hasShadows ? sun.Shadows : 0));
        Material.Globals.Set("_SunColor", new Vector4(sun.Color.R, sun.Color.G, sun.Color.B, 1) * sun.Intensity);
        if (hasShadows) DrawShadows(sun, Camera.Main!, view, draws);
    }

    static void Write(Light lamp, int number)
    {
        new Vector4(lamp.Transform.Position, lamp.Range).CopyTo(lamps, number * 4);
        (new Vector4(lamp.Color.R, lamp.Color.G, lamp.Color.B, 1) * lamp.Intensity).CopyTo(lampColors, number * 4);
    }

    static void DrawShadows(Light sun, Camera camera, View view, DrawList draws)
    {
        sunEye.OrthographicSize = sun.Range / 2;
        sunEye.Transform.Rotation = sun.Transform.Rotation;
        // With near 1 and far 45, standing 20 back covers casters from 19 units before the middle
        // to 25 behind it.
        sunEye.Transform.Position = MiddleOfSight(camera, sun.Range) - sun.Transform.Forward * 20;
        view.LookThrough(sunEye, map);
        draws.Clear();
        foreach (var renderer in Renderer.Running)
            if (renderer is { CastsShadows: true, SharedMaterial.Shader.Queue: <= Shader.LastSolidQueue }) renderer.DrawShadow(view, draws, shadowShader);
        Device.SetTarget(map);
        Device.Clear(null, depth: true);
        draws.Run(view);
        // Must be read while the view still looks through the sun's camera.
        Material.Globals.Set("_ShadowMatrix", view.Matrix);
        Material.Globals.Set("_ShadowMap", map);
        Material.Globals.Set("_ShadowTexel", new Vector4((Quality.Shadows == ShadowQuality.Soft ? 1f : 0.4f) / MapSize));
    }

    /// <summary>Where the camera's view meets the ground. In steps, so that the edges of shadows do not crawl.</summary>
    static Vector3 MiddleOfSight(Camera camera, float range)
    {
        var (eye, forward) = (camera.Transform.Position, camera.Transform.Forward);
        // An eye at height 10 with forward.Y of -0.5 meets the ground after 20 units. A level or
        // rising view has no useful meeting point, so half the range is used; the clamp limits
        // shallow angles.
        var distance = forward.Y < -0.05f ? Math.Clamp(-eye.Y / forward.Y, 0, 2 * range) : range / 2;
        var middle = eye + forward * distance;
        return new Vector3(MathF.Round(middle.X), 0, MathF.Round(middle.Z));
    }

    static Camera MakeSunEye()
    {
        var eye = SceneObject.Unplaced("Sun").Add<Camera>();
        (eye.IsOrthographic, eye.Near, eye.Far) = (true, 1, 45);
        return eye;
    }
}
