/*
 * Checks the values that filter effects hand to their shaders. Apply runs an effect once between
 * two rented 1920 by 1080 textures and returns its material, from which the tests read the values
 * by name.
 */
namespace Kelto.Tests;

public sealed class FilterTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void FilterSettingsAreConvertedForShaders()
    {
        // Each sample gets a negative multiple of the step: -0.02 × 1 and -0.02 × 2.
        Assert.Equal([-0.02f, -0.04f], Apply(new DirectionalBlurEffect { blurStep = 0.02f, blurSample = 2 }).Get<float[]>("_BlurFactor")!);
        // The centre is given from -1 to 1 but passed on from 0 to 1, so -1 becomes 0 and 1 stays
        // 1.
        Assert.Equal(new Vector4(0, 1, 0, 0), Apply(new RadialBlurEffect { blurCenterX = -1, blurCenterY = 1 }).Get<Vector4>("_BlurCenter"));
        Assert.Equal(1, Apply(new FadeEdgeEffect { fadeValue = 0 }).Get<float>("_FadeValue"));
        Assert.Equal(-1, Apply(new FadeCenterEdgeEffect { fadeValue = 0 }).Get<float>("_FadeValue"));
        Assert.Equal(0, Apply(new FadeWholeEffect { fadeValue = 0 }).Get<float>("_FadeValue"));
        Assert.Equal(new Vector4(1, -0.25f, 0, 0), Apply(new UltimateSkillImageEffectSimplify()).Get<Vector4>("_ThresholdParams"));
        // The dot product adds the first two components, which must sum to 1 when normalized.
        Assert.Equal(1, Vector4.Dot(Apply(new UltimateSkillImageEffectSimplify { fastBloomNormalizeThreshold = true }).Get<Vector4>("_ThresholdParams"), new Vector4(1, 1, 0, 0)), 1e-5f);
    }

    [Fact]
    public void BloomReturnsToFirstSizeAfterBlurSteps()
    {
        var effect = new UltimateSkillImageEffectSimplify { fastBloomBlurIterations = 3 };
        // A missing texture gives (0, 0) and fails the comparison.
        Assert.Equal((480, 268), Apply(effect).Get<Texture>("_BloomTex") is { } bloom ? (bloom.Width, bloom.Height) : default);
    }

    static Material Apply(BaseFilterEffect effect)
    {
        effect.effectShader = Shader.BuiltIn("Copy");
        effect.Apply(RenderTexture.Rent(1920, 1080), RenderTexture.Rent(1920, 1080));
        return effect.material!;
    }
}
