namespace Kelto.DormScene;

/// <summary>
/// Freezes the room behind a character in the close view. The room is rendered once; after that, only the character is rendered in front of that image. The
/// image becomes blurred, and the character gets its own lighting.
/// </summary>
public sealed class ScreenshotRenderer : Component
{
    const float FadeDuration = 0.8f;

    /// <summary>Radius of the first of two blur steps, as a fraction of the image height.</summary>
    const float FirstBlurRadius = 0.020f;

    /// <summary>Radius of the second of two blur steps, as a fraction of the image height. It hides the pattern that the first step leaves.</summary>
    const float SecondBlurRadius = 0.007f;

    /// <summary>The blurred image is smaller than the screen by this factor.</summary>
    const int Downscale = 3;

    [Authored] public Shader softShader = null!;

    Camera? mainCamera;
    Material? background;
    PortraitLight? light;
    Tween? fading;
    bool isDrawingRoom;

    /// <summary>Image of the room without the character; null while the room is not frozen.</summary>
    public RenderTexture? ScreenshotRT { get; private set; }

    RenderTexture? blurredRoom;

    /// <summary>Freezes the room. The camera must not move until <see cref="StopPrintScreen"/>.</summary>
    public void PrintScreen()
    {
        if (mainCamera is not null) return;
        mainCamera = Get<Camera>()!;
        (mainCamera.Mask, mainCamera.Clear) = (Layers.GetMask("Sabrel", "UITop"), CameraClear.Depth);
        mainCamera.Drawing += ShowRoom;
        background ??= new Material(softShader);
        var newLight = light = new PortraitLight(mainCamera.Transform);
        mainCamera.GlobalOverrides = newLight.Surroundings;
        fading = Tweens.Value(0, 1, FadeDuration, progress =>
        {
            newLight.Show(progress);
            background.Set("_Settled", progress);
        }).For(this);
    }

    public void StopPrintScreen()
    {
        if (mainCamera is null) return;
        fading?.Stop();
        mainCamera.Drawing -= ShowRoom;
        (mainCamera.Clear, mainCamera.GlobalOverrides) = (CameraClear.Color, null);
        mainCamera = null;
        Core.GetSystem<DormCamera>()?.SetCullingMaskBack();
        ReleaseImages();
    }

    protected override void OnDestroyed() => StopPrintScreen();

    void ShowRoom()
    {
        if (isDrawingRoom) return;
        if (ScreenshotRT is null || (ScreenshotRT.Width, ScreenshotRT.Height) != (Screen.Width, Screen.Height))
        {
            DrawRoom();
            BlurRoom();
        }
        RenderPipeline.Copy(ScreenshotRT!, null, background, 1);
    }

    /// <summary>Renders the room without color grading, because the whole frame gets it later.</summary>
    void DrawRoom()
    {
        ReleaseImages();
        ScreenshotRT = new RenderTexture("Room", Screen.Width, Screen.Height);
        var (eye, finish) = (mainCamera!, Get<Grading>()!);
        var (mask, clear) = (eye.Mask, eye.Clear);
        isDrawingRoom = true;
        (eye.Mask, eye.Clear, eye.Target, eye.GlobalOverrides, finish.Enabled) = (Layers.All & ~mask, CameraClear.Color, ScreenshotRT, null, false);
        eye.Draw();
        (eye.Mask, eye.Clear, eye.Target, eye.GlobalOverrides, finish.Enabled) = (mask, clear, null, light!.Surroundings, true);
        isDrawingRoom = false;
    }

    void BlurRoom()
    {
        var (width, height) = (Screen.Width / Downscale, Screen.Height / Downscale);
        var shape = new Vector4((float)Screen.Height / Screen.Width, 1, 0, 0);
        blurredRoom = new RenderTexture("Soft room", width, height) { HasDepth = false };
        var blurredOnce = RenderTexture.Rent(width, height);
        background!.Set("_Reach", shape * FirstBlurRadius);
        RenderPipeline.Copy(ScreenshotRT!, blurredOnce, background, 0);
        background.Set("_Reach", shape * SecondBlurRadius);
        RenderPipeline.Copy(blurredOnce, blurredRoom, background, 0);
        background.Set("_Soft", blurredRoom);
        blurredOnce.Return();
    }

    void ReleaseImages()
    {
        ScreenshotRT?.Destroy();
        blurredRoom?.Destroy();
        (ScreenshotRT, blurredRoom) = (null, null);
    }
}
