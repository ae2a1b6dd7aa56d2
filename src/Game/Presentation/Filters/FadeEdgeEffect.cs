namespace Kelto;

/// <summary>Covers the image with a color that grows from one side. A texture defines the shape of its edge.</summary>
public sealed class FadeEdgeEffect() : BaseFilterEffect("FadeEffect")
{
    public const float range_min_fadeDegree = -180, range_max_fadeDegree = 180, range_min_fadeTexDegree = -180, range_max_fadeTexDegree = 180;
    public const float range_min_fadeValue = 0, range_max_fadeValue = 1;

    [Authored] public Color fadeColor = Color.Black;

    /// <summary>True to take the shape from the opacity of the texture, false to take it from the brightness.</summary>
    [Authored] public bool alphaChanel;
    [Authored] public float fadeDegree, fadeTexDegree;
    [Authored] public float fadeValue = 1;
    [Authored] public Texture? fadeTexture;

    protected override async Task Load()
    {
        fadeTexture ??= await AddressableTools.LoadAssetAsync<Texture>("fade", ReleaseMode.DontRelease);
        await base.Load();
    }

    protected override void Filter(Texture source, RenderTexture target, Material material)
    {
        material.Set("_Color", fadeColor);
        material.Set("_AlphaChanel", alphaChanel ? 1 : 0);
        material.Set("_FadeValue", Remap(fadeValue, 0, 1, 1, -1));
        material.Set("_FadeVector", new Vector4(Direction(fadeTexDegree), Direction(fadeDegree).X, Direction(fadeDegree).Y));
        material.Set("_FadeTex", fadeTexture);
        RenderPipeline.Copy(source, target, material);
    }
}
