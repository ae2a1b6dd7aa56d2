/*
 * Turns the enabled lights into global shader values that all materials share. Prepare picks the
 * first sun and up to six lamps, packs the lamps into flat arrays, and calls DrawShadows if the
 * sun casts shadows. DrawShadows renders the scene's depth from SunCamera into ShadowMap, then
 * publishes the map with the matrix that leads to it. The arrays, the camera and the map are
 * reused in each frame.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Collects the lights once per frame, renders the shadows of the sun, and sends both to the shaders.</summary>
static class Lighting
{
    const int MaxLamps = 6;
    const int MapSize = 2048;

    static readonly float[] lamps = new float[MaxLamps * 4];
    static readonly float[] shadowMatrix = new float[16];
    static readonly float[] lampColors = new float[MaxLamps * 4];
    internal static readonly RenderTexture ShadowMap = new("Shadows", MapSize, MapSize, TextureFormat.Depth);
    internal static readonly Camera SunCamera = CreateSunCamera();

    /// <param name="visibleLayers">Bit mask of the visible layers. Objects on other layers cast no shadows.</param>
    public static void Prepare(View view, DrawList draws, int visibleLayers)
    {
        Material.Globals.Set("_Clouds", Noise.Texture);
        Light? sun = null;
        var lampCount = 0;
        // Without this, a lamp that was disabled would keep its position and range in its slot.
        Array.Clear(lamps);
        foreach (var light in Light.Running)
        {
            // A second sun is ignored and does not take the slot of a lamp.
            if (light.Kind == LightKind.Sun) sun ??= light;
            else if (lampCount < MaxLamps) Write(light, lampCount++);
        }
        Material.Globals.Set("_Lamps", lamps);
        Material.Globals.Set("_LampColors", lampColors);
        Material.Globals.Set("_Mirrors", Quality.HasReflections ? 1f : 0);
        if (sun is null)
        {
            Material.Globals.Remove("_Sun");
            Material.Globals.Remove("_SunColor");
            return;
        }

        var hasShadows = Quality.Shadows != ShadowQuality.None && sun.Shadows > 0;
        // The vector points toward the sun, against its light. W is the strength of the shadows;
        // if it is 0, DrawShadows is skipped and the shadow values of an earlier frame remain.
        Material.Globals.Set("_Sun", new Vector4(-sun.Transform.Forward, hasShadows ? sun.Shadows : 0));
        Material.Globals.Set("_SunColor", new Vector4(sun.Color.R, sun.Color.G, sun.Color.B, 1) * sun.Intensity);
        if (hasShadows) DrawShadows(sun, view, draws, visibleLayers);
    }

    static void Write(Light lamp, int number)
    {
        // Each lamp takes four floats: lamp 2 fills the indices 8 to 11.
        new Vector4(lamp.Transform.Position, lamp.Range).CopyTo(lamps, number * 4);
        (new Vector4(lamp.Color.R, lamp.Color.G, lamp.Color.B, 1) * lamp.Intensity).CopyTo(lampColors, number * 4);
    }

    /// <summary>
    /// Takes over the caller's view and draw list, so Prepare must run before these are set up for
    /// the visible image.
    /// </summary>
    static void DrawShadows(Light sun, View view, DrawList draws, int visibleLayers)
    {
        SunCamera.OrthographicSize = sun.Range / 2;
        SunCamera.Transform.Rotation = sun.Transform.Rotation;
        // With the near and far planes at 1 and 45, stepping back 20 units covers casters from 19
        // units before the center to 25 behind it.
        SunCamera.Transform.Position = FindShadowCenter() - sun.Transform.Forward * 20;
        view.SetCamera(SunCamera, ShadowMap);
        draws.Clear();
        foreach (var renderer in Renderer.Running)
            if (renderer is ModelRenderer { CastsShadows: true, SharedMaterial.Shader.Queue: <= Shader.LastOpaqueQueue } model && Layers.Includes(visibleLayers, model.Object.Layer))
                model.DrawShadow(view, draws);
        Device.SetTarget(ShadowMap);
        Device.Clear(null, depth: true);
        draws.Render(view);
        // Must happen while the view still has the sun's camera. Copies the 16 floats in their
        // order in memory.
        MemoryMarshal.Write(MemoryMarshal.AsBytes(shadowMatrix.AsSpan()), view.Matrix);
        Material.Globals.Set("_ShadowMatrix", shadowMatrix);
        Material.Globals.Set("_ShadowMap", ShadowMap);
        // Soft shadows get a step of one texel, 1 / 2048 of the map, others 0.4 of a texel.
        Material.Globals.Set("_ShadowTexel", new Vector4((Quality.Shadows == ShadowQuality.Soft ? 1f : 0.4f) / MapSize));
    }

    /// <summary>Returns the center of all characters, where shadows matter most. It is rounded, so that the edges of shadows do not flicker.</summary>
    static Vector3 FindShadowCenter()
    {
        // Stays empty without characters; the area then lies around the origin. Otherwise its
        // height is that of the lowest point of the characters, not of their middle.
        var all = Bounds.Empty;
        foreach (var renderer in Renderer.Running)
            if (renderer is SkinnedMeshRenderer { CastsShadows: true }) all = all.Including(renderer.Bounds);
        if (all.IsEmpty) return Vector3.Zero;
        var center = all.Center;
        return new Vector3(MathF.Round(center.X), MathF.Round(all.Min.Y), MathF.Round(center.Z));
    }

    static Camera CreateSunCamera()
    {
        var eye = SceneObject.Unplaced("Sun").Add<Camera>();
        (eye.IsOrthographic, eye.Aspect, eye.Near, eye.Far) = (true, 1, 1, 45);
        return eye;
    }
}
