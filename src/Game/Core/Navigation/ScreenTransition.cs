namespace Kelto;

/// <summary>
/// Cross-fades from the previous screen to the new one. The picture of the previous screen grows if the player opens a further screen, and shrinks if the
/// player returns.
/// </summary>
public sealed class ScreenTransition : Component
{
    const float Seconds = 0.22f, EnlargedScale = 1.05f, ReducedScale = 0.96f;

    [Authored] public RawImage picture = null!;

    RenderTexture? last;

    /// <summary>Starts the cross-fade. Call this method in the frame in which the screen changes.</summary>
    public static void Begin(bool isReturn)
    {
        if (!LoadUI.HidesScreen) Only<ScreenTransition>.Instance?.Show(isReturn ? ReducedScale : EnlargedScale);
    }

    protected override void OnDestroyed() => last?.Destroy();

    void Show(float size)
    {
        var frame = RenderPipeline.ScreenTexture;
        if (last is null || (last.Width, last.Height) != (frame.Width, frame.Height))
        {
            last?.Destroy();
            picture.Picture = last = new RenderTexture("ScreenTransition", frame.Width, frame.Height) { HasDepth = false };
        }
        RenderPipeline.Copy(frame, last);
        Tweens.Stop(picture);
        Tweens.Stop(picture.Transform);
        (picture.Alpha, picture.Transform.LocalScale, picture.Object.ActiveSelf) = (1, Vector3.One, true);
        picture.Transform.ScaleTo(size, Seconds).With(Ease.OutCubic);
        picture.FadeTo(0, Seconds).With(Ease.OutQuad).Then(() => picture.Object.ActiveSelf = false);
    }
}
