namespace Kelto;

/// <summary>Blurs the image along lines that start at a point, as if the camera moved quickly toward that point.</summary>
public sealed class RadialBlurEffect() : BaseFilterEffect("RadialBlur")
{
    public const float range_min_blurCenterX = -1, range_max_blurCenterX = 1, range_min_blurCenterY = -1, range_max_blurCenterY = 1;
    public const float range_min_blurValue = 0, range_max_blurValue = 5;

    /// <summary>Position of the point from which the blur starts: -1 is the left or lower edge of the screen, 1 the right or upper edge.</summary>
    [Authored] public float blurCenterX, blurCenterY;
    [Authored] public float blurValue = 2;

    protected override void Filter(Texture source, RenderTexture target, Material material)
    {
        material.Set("_BlurCenter", new Vector4(Remap(blurCenterX, -1, 1, 0, 1), Remap(blurCenterY, -1, 1, 0, 1), 0, 0));
        Blur(source, target, material, blurValue);
    }
}
