/*
 * Copies the source to the target once, handing the color and fade value to the material
 * unchanged, whereas FadeCenterEdgeEffect and FadeEdgeEffect remap their fade value first.
 */
namespace Kelto;

/// <summary>Fades the whole image to a color.</summary>
public sealed class FadeWholeEffect() : BaseFilterEffect("FadeScreen")
{
    public const float range_min_fadeValue = 0, range_max_fadeValue = 1;

    [Authored] public Color fadeColor = Color.Black;
    [Authored] public float fadeValue = 1;

    protected override void Filter(Texture source, RenderTexture target, Material material)
    {
        material.Set("_Color", fadeColor);
        material.Set("_FadeValue", fadeValue);
        RenderPipeline.Copy(source, target, material);
    }
}
