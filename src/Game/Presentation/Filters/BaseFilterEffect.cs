namespace Kelto;

/// <summary>Camera filter with its own shader. The image stays unchanged while the shader is loading, and on slow computers.</summary>
public abstract class BaseFilterEffect(string shader) : CameraEffect
{
    [Authored] public Shader? effectShader;

    public Material? material { get; private set; }

    /// <summary>Converts a number from one range to another.</summary>
    public static float Remap(float value, float from1, float to1, float from2, float to2) => (value - from1) * (to2 - from2) / (to1 - from1) + from2;

    public sealed override void Apply(Texture source, RenderTexture target)
    {
        if (effectShader is null) return;
        material = Prepare(effectShader, material);
        if (material is not null) Filter(source, target, material);
    }

    protected abstract void Filter(Texture source, RenderTexture target, Material material);

    protected override void OnEnabled() => Load().Forget();

    protected virtual async Task Load()
        => effectShader ??= await AddressableTools.LoadAssetAsync<Shader>(shader + ".shader", ReleaseMode.DontRelease);

    /// <summary>Blurs a small copy of the image with the first shader pass and mixes it into the image with the second.</summary>
    protected static void Blur(Texture source, RenderTexture target, Material material, float value)
    {
        var smallCopy = RenderTexture.Rent(source.Width / 4, source.Height / 4);
        var blurred = RenderTexture.Rent(source.Width / 4, source.Height / 4);
        RenderPipeline.Copy(source, smallCopy);
        RenderPipeline.Copy(smallCopy, blurred, material, 0);
        material.Set("_BlurTex", blurred);
        material.Set("_BlurValue", value);
        RenderPipeline.Copy(source, target, material, 1);
        smallCopy.Return();
        blurred.Return();
    }

    protected static Vector2 Direction(float degrees) => new(MathF.Cos(float.DegreesToRadians(degrees)), MathF.Sin(float.DegreesToRadians(degrees)));
}
