namespace Benchmarks;

/// <summary>
/// Renders the meshes of a scene in their current pose, with the same shaders and render targets, but without scene updates, animation and effects. This is the
/// baseline for the comparison.
/// </summary>
sealed unsafe class MeshesOnlyRenderer
{
    readonly Camera camera;
    readonly View view = new(), sun = new();
    readonly DrawList meshes = new(), shadows = new();

    public MeshesOnlyRenderer(Camera camera)
    {
        this.camera = camera;
        foreach (var renderer in Renderer.Running.OfType<ModelRenderer>())
        {
            view.SetCamera(camera, RenderPipeline.ScreenTexture);
            renderer.Draw(view, meshes);
            if (renderer.CastsShadows && Quality.Shadows != ShadowQuality.None) renderer.DrawShadow(view, shadows);
        }
    }

    public void Draw()
    {
        if (Quality.Shadows != ShadowQuality.None)
        {
            sun.SetCamera(Lighting.SunCamera, Lighting.ShadowMap);
            Device.SetTarget(Lighting.ShadowMap);
            Device.Clear(null, depth: true);
            shadows.Render(sun);
        }
        view.SetCamera(camera, RenderPipeline.ScreenTexture);
        var sampled = Quality.Samples > 1 ? MultisampledTarget.Get(RenderPipeline.ScreenTexture, Math.Min(Quality.Samples, Device.MaxSamples)) : null;
        if (sampled is null) Device.SetTarget(RenderPipeline.ScreenTexture);
        else sampled.Begin();
        Device.Clear(Color.Black, depth: true);
        meshes.Render(view);
        sampled?.CopyInto(RenderPipeline.ScreenTexture);
        Gl.glFinish();
    }
}
