namespace Kelto;

/// <summary>Adds a glow around the edge of an image.</summary>
public sealed class UIGlow : Component
{
    [Authored] public Texture? texture;
    [Authored] public Color color = Color.White;
    [Authored] public float blur = 0.8f, expand = 2;

    /// <summary>Factor by which the glow is rendered smaller than the image.</summary>
    [Authored] public int downSample = 4;

    /// <summary>True to show the image and its glow, false to show only the glow.</summary>
    [Authored] public bool showSource = true;

    Material? material;
    RenderTexture? RTFinal;

    /// <summary>Updates the glow. Call this after a change of the settings.</summary>
    public void Render()
    {
        if (material is null || texture.OrNull() is not { } source || Get<RawImage>() is not { } image) return;
        if (RTFinal is null || RTFinal.Width != source.Width || RTFinal.Height != source.Height)
        {
            RTFinal?.Return();
            RTFinal = RenderTexture.Rent(source.Width, source.Height);
        }
        var (shape, glow) = (RentSmallTexture(), RentSmallTexture());
        material.Set("_BlurFactor", blur);
        material.Set("_Expand", expand);
        material.Set("_OutlineColor", color);
        RenderPipeline.Copy(source, shape, material, 0);
        RenderPipeline.Copy(shape, glow, material, 1);
        RenderPipeline.Copy(glow, RTFinal, material, 1);
        if (showSource) RenderPipeline.Copy(source, RTFinal, material, 2);
        shape.Return();
        glow.Return();
        image.Picture = RTFinal;

        RenderTexture RentSmallTexture() => RenderTexture.Rent(Math.Max(1, source.Width / downSample), Math.Max(1, source.Height / downSample));
    }

    protected override void OnEnabled() => Show().Forget();

    protected override void OnDestroyed() => RTFinal?.Return();

    async Task Show()
    {
        if (material is null && await AddressableTools.LoadAssetAsync<Shader>("UIGlow.shader", ReleaseMode.DontRelease) is { IsUsable: true } shader)
            material = new Material(shader);
        if (!IsDestroyed) Render();
    }
}
