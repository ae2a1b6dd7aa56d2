/*
 * Turns the authored angle, step and sample count into shader values, then leaves the drawing to
 * the inherited Blur, passing blurValue.
 */
namespace Kelto;

/// <summary>Blurs the image in one direction.</summary>
public sealed class DirectionalBlurEffect() : BaseFilterEffect("DirectionalBlur")
{
    public const float range_min_blurDegree = -180, range_max_blurDegree = 180, range_min_blurStep = 0.0001f, range_max_blurStep = 0.05f;
    public const float range_min_blurSample = 1, range_max_blurSample = 10, range_min_blurValue = 0, range_max_blurValue = 1;

    [Authored] public float blurDegree, blurStep = 0.01f;
    [Authored] public int blurSample = 5;
    [Authored] public float blurValue = 1;

    protected override void Filter(Texture source, RenderTexture target, Material material)
    {
        material.Set("_BlurDir", new Vector4(Direction(blurDegree), 0, 0));
        // One negative factor per sample, growing by blurStep: the defaults 0.01 and 5 give -0.01,
        // -0.02, -0.03, -0.04, -0.05.
        material.Set("_BlurFactor", [.. Enumerable.Range(1, blurSample).Select(i => -blurStep * i)]);
        material.Set("_BlurSample", blurSample);
        Blur(source, target, material, blurValue);
    }
}
