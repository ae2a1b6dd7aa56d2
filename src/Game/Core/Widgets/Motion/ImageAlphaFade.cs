namespace Kelto;

/// <summary>Fades the image on its object out and in, in an endless loop.</summary>
public sealed class ImageAlphaFade : Component
{
    [Authored] public float minAlpha = 0.5f;

    /// <summary>Change of the opacity per frame, as a fraction (0 to 1).</summary>
    [Authored] public float alphaSpeed = 0.01f;

    Image fadeImage = null!;
    bool isFadeIn;

    protected override void OnStarted() => fadeImage = Get<Image>()!;

    protected override void OnUpdate()
    {
        fadeImage.Alpha += isFadeIn ? alphaSpeed : -alphaSpeed;
        isFadeIn = isFadeIn ? fadeImage.Alpha < 1 : fadeImage.Alpha <= minAlpha;
    }
}
