namespace Kelto;

/// <summary>Blurs the image away from a point.</summary>
public sealed class RadialBlurEffect() : BaseFilterEffect("RadialBlur")
{
    public const float range_min_blurCenterX = -1, range_max_blurCenterX = 1, range_min_blurCenterY = -1, range_max_blurCenterY = 1;
    public const float range_min_blurValue = 0, range_max_blurValue = 5;

    /// <summary>Position of the point on the screen, from -1 (left or lower edge) to 1 (right or upper edge).</summary>
    [Authored] public float blurCenterX, blurCenterY;
    [Authored] public float blurValue = 2;

    protected override void Filter(Texture source, RenderTexture target, Material material)
    {
        material.Set("_BlurCenter", new Vector4(Remap(blurCenterX, -1, 1, 0, 1), Remap(blurCenterY, -1, 1, 0, 1), 0, 0));
        Blur(source, target, material, blurValue);
    }
}
