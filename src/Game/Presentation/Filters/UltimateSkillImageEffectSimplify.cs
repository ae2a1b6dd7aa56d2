namespace Kelto;

/// <summary>Adds bloom and a vignette (dark edges). It needs little computing time and is meant for full-screen images.</summary>
public sealed class UltimateSkillImageEffectSimplify() : BaseFilterEffect("ImageEffectSimplify")
{
    const int BrightPass = 0, BlurPass = 1, ComposePass = 3;

    /// <summary>Brightness from which objects glow, from 0 to 1.</summary>
    [Authored] public float fastBloomThreshold = 0.25f;

    /// <summary>
    /// The bloom subtracts the threshold from the brightness of each pixel. If this is true, the remaining brightness is scaled up again to the full range from
    /// 0 to 1.
    /// </summary>
    [Authored] public bool fastBloomNormalizeThreshold;
    [Authored] public float fastBloomIntensity = 0.2f, fastBloomBlurSize = 1;

    /// <summary>Number of blur steps, from 1 to 4. Each step doubles the radius.</summary>
    [Authored] public int fastBloomBlurIterations = 1;
    [Authored] public Color vignetteColor = Color.Black;
    [Authored] public float vignetteIntensity = 0.1f;

    protected override void Filter(Texture source, RenderTexture target, Material material)
    {
        var scale = fastBloomNormalizeThreshold ? 1 / (1 - fastBloomThreshold) : 1;
        material.Set("_ThresholdParams", new Vector4(scale, -fastBloomThreshold * scale, 0, 0));
        material.Set("_Spread", fastBloomBlurSize);
        material.Set("_BloomIntensity", fastBloomIntensity);
        var bloom = Draw(source, source.Width / 4, source.Height / 4, BrightPass);
        for (var i = 1; i < fastBloomBlurIterations; i++) bloom = Resample(bloom, bloom.Width / 2, bloom.Height / 2);
        for (var i = 1; i < fastBloomBlurIterations; i++) bloom = Resample(bloom, bloom.Width * 2, bloom.Height * 2);
        material.Set("_BloomTex", bloom);
        material.Set("_VignetteColor", vignetteColor);
        material.Set("_VignetteIntensity", vignetteIntensity);
        RenderPipeline.Copy(source, target, material, ComposePass);
        bloom.Return();

        RenderTexture Resample(RenderTexture source, int width, int height)
        {
            var result = Draw(source, width, height, BlurPass);
            source.Return();
            return result;
        }

        RenderTexture Draw(Texture input, int width, int height, int pass)
        {
            var result = RenderTexture.Rent(width, height, source.Format);
            RenderPipeline.Copy(input, result, material, pass);
            return result;
        }
    }
}
