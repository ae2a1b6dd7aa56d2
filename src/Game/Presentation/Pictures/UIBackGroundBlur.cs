namespace Kelto;

/// <summary>Shows what was on the screen when it opened, blurred. It stays so until it opens again.</summary>
public sealed class UIBackGroundBlur : Component
{
    [Authored] public float blur = 0.8f;

    /// <summary>Lies over it by its opacity.</summary>
    [Authored] public Color color = Color.White with { A = 0 };

    /// <summary>How much smaller the picture is kept.</summary>
    [Authored] public int blurDownScale = 2;

    RenderTexture? RTFinal;

    protected override void OnEnabled() => Show().Forget();

    protected override void OnDestroyed() => RTFinal?.Return();

    async Task Show()
    {
        if (Get<RawImage>() is not { } bgRawImage || await AddressableTools.LoadAssetAsync<Shader>("UIBackgroundBlurHD.shader", ReleaseMode.DontRelease) is not { IsUsable: true } shader)
            return;
        if (this == null || !Object.ActiveInHierarchy) return;
        // It must not be in its own picture.
        bgRawImage.Color = Color.Clear;
        var size = SystemTools.ReferenceSize * MathF.Min(Screen.Size.X / SystemTools.ReferenceSize.X, Screen.Size.Y / SystemTools.ReferenceSize.Y);
        RTFinal?.Return();
        RTFinal = RenderTexture.Rent((int)size.X / blurDownScale, (int)size.Y / blurDownScale);
        var (seen, material) = (RenderTexture.Rent(RTFinal.Width, RTFinal.Height), new Material(shader));
        material.Set("_BlurFactor", blur);
        material.Set("_Color", color);
        RenderPipeline.Capture(new Rect((Screen.Size - size) / 2, size), seen);
        RenderPipeline.Copy(seen, RTFinal, material);
        seen.Return();
        (bgRawImage.Picture, bgRawImage.Color) = (RTFinal, Color.White);
    }
}
