namespace Kelto;

/// <summary>Covers the image with a color. The color begins at the edges of the image and grows toward its center.</summary>
public sealed class FadeCenterEdgeEffect() : BaseFilterEffect("FadeCenterEdgeEffect")
{
    public const float range_min_fadeValue = 0, range_max_fadeValue = 1;

    [Authored] public Color fadeColor = Color.Black;
    [Authored] public float fadeValue = 1;

    protected override void Filter(Texture source, RenderTexture target, Material material)
    {
        material.Set("_Color", fadeColor);
        material.Set("_FadeValue", Remap(fadeValue, 0, 1, -1, 1));
        RenderPipeline.Copy(source, target, material);
    }
}
