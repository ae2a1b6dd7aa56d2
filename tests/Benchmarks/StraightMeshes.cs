/*
 * Records the draw calls of the running model renderers once, in the constructor, and replays them
 * in Draw. The scene must therefore be complete and posed before construction, and later changes
 * to its set of renderers do not reach the lists. Draw fills the shadow map first, because the
 * meshes are drawn with it afterwards.
 */
namespace Benchmarks;

/// <summary>The meshes of a scene alone, as they stood, drawn into the same targets with the same programs: no scene, no animation, no effects.</summary>
sealed unsafe class StraightMeshes
{
    readonly Camera camera;
    readonly View view = new(), sun = new();
    readonly DrawList meshes = new(), shadows = new();

    public StraightMeshes(Camera camera)
    {
        this.camera = camera;
        foreach (var renderer in Renderer.Running.OfType<ModelRenderer>())
        {
            view.LookThrough(camera, Painter.Picture);
            renderer.Draw(view, meshes);
            if (renderer.CastsShadows && Quality.Shadows != ShadowQuality.None) renderer.DrawShadow(view, shadows);
        }
    }

    public void Draw()
    {
        if (Quality.Shadows != ShadowQuality.None)
        {
            sun.LookThrough(Lighting.SunEye, Lighting.Map);
            Device.SetTarget(Lighting.Map);
            Device.Clear(null, depth: true);
            shadows.Run(sun);
        }
        view.LookThrough(camera, Painter.Picture);
        // Null means that the meshes are drawn directly into the picture. Otherwise they go into a
        // multisampled target, which is copied into the picture at the end.
        var sampled = Quality.Samples > 1 ? SampledTarget.For(Painter.Picture, Math.Min(Quality.Samples, Device.MostSamples)) : null;
        if (sampled is null) Device.SetTarget(Painter.Picture);
        else sampled.Begin();
        Device.Clear(Color.Black, depth: true);
        meshes.Run(view);
        sampled?.CopyInto(Painter.Picture);
        // Waits for the graphics card, so that its work is part of the measured time.
        Gl.glFinish();
    }
}
