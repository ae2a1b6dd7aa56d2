namespace Kelto;

/// <summary>Shows a blurred screenshot as a background. The screenshot is taken when the object is enabled.</summary>
public sealed class UIBackGroundBlur : Component
{
    [Authored] public float blur = 0.8f;

    /// <summary>Color that tints the screenshot. The higher its opacity, the stronger the tint.</summary>
    [Authored] public Color color = Color.White with { A = 0 };

    /// <summary>Factor by which the image is smaller than the screen.</summary>
    [Authored] public int blurDownScale = 2;

    RenderTexture? RTFinal;

    protected override void OnEnabled() => Show().Forget();

    protected override void OnDestroyed() => RTFinal?.Return();

    async Task Show()
    {
        if (Get<RawImage>() is not { } bgRawImage || await AddressableTools.LoadAssetAsync<Shader>("UIBackgroundBlurHD.shader", ReleaseMode.DontRelease) is not { IsUsable: true } shader)
            return;
        if (IsDestroyed || !Object.ActiveInHierarchy) return;
        // Hide the old screenshot, so that it is not in the new one.
        bgRawImage.Color = Color.Clear;
        var size = SystemTools.ReferenceSize * MathF.Min(Screen.Size.X / SystemTools.ReferenceSize.X, Screen.Size.Y / SystemTools.ReferenceSize.Y);
        RTFinal?.Return();
        RTFinal = RenderTexture.Rent((int)size.X / blurDownScale, (int)size.Y / blurDownScale);
        var (screenshot, material) = (RenderTexture.Rent(RTFinal.Width, RTFinal.Height), new Material(shader));
        material.Set("_BlurFactor", blur);
        material.Set("_Color", color);
        RenderPipeline.Capture(new Rect((Screen.Size - size) / 2, size), screenshot);
        RenderPipeline.Copy(screenshot, RTFinal, material);
        screenshot.Return();
        (bgRawImage.Picture, bgRawImage.Color) = (RTFinal, Color.White);
    }
}
