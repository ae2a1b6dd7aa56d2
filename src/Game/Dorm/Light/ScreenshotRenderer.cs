namespace Kelto.DormScene;

/// <summary>
/// Lets the room stand still behind somebody whom the player has turned to: its camera draws it once, and from then on only her before that picture.
/// As the eye settles on her, the room grows soft and she stands in a light of her own.
/// </summary>
public sealed class ScreenshotRenderer : Component
{
    const float SettleSeconds = 0.8f;

    /// <summary>How far the lens spreads a point, as a share of the height of the picture; then again, so that nobody sees how.</summary>
    const float Spread = 0.020f, Again = 0.007f;

    const int Coarser = 3;

    [Authored] public Shader softShader = null!;

    Camera? mainCamera;
    Material? behind;
    PortraitLight? light;
    Tween? settling;
    bool isDrawingRoom;

    /// <summary>The room as it stood.</summary>
    public RenderTexture? ScreenshotRT { get; private set; }

    RenderTexture? soft;

    /// <summary>The camera must not move until <see cref="StopPrintScreen"/>.</summary>
    public void PrintScreen()
    {
        if (mainCamera is not null) return;
        mainCamera = Get<Camera>()!;
        (mainCamera.Mask, mainCamera.Clear) = (Layers.GetMask("Sabrel", "UITop"), CameraClear.Depth);
        mainCamera.Drawing += ShowRoom;
        behind ??= new Material(softShader);
        var own = light = new PortraitLight(mainCamera.Transform);
        mainCamera.GlobalOverrides = own.Surroundings;
        settling = Tweens.Value(0, 1, SettleSeconds, share =>
        {
            own.Show(share);
            behind.Set("_Settled", share);
        }).For(this);
    }

    public void StopPrintScreen()
    {
        if (mainCamera is null) return;
        settling?.Stop();
        mainCamera.Drawing -= ShowRoom;
        (mainCamera.Clear, mainCamera.GlobalOverrides) = (CameraClear.Color, null);
        mainCamera = null;
        Core.GetSystem<DormCamera>()?.SetCullingMaskBack();
        ForgetRoom();
    }

    protected override void OnDestroyed() => StopPrintScreen();

    void ShowRoom()
    {
        if (isDrawingRoom) return;
        if (ScreenshotRT is null || (ScreenshotRT.Width, ScreenshotRT.Height) != (Screen.Width, Screen.Height))
        {
            DrawRoom();
            Soften();
        }
        RenderPipeline.Copy(ScreenshotRT!, null, behind, 1);
    }

    /// <summary>Without the finish, which the whole picture gets.</summary>
    void DrawRoom()
    {
        ForgetRoom();
        ScreenshotRT = new RenderTexture("Room", Screen.Width, Screen.Height);
        var (eye, finish) = (mainCamera!, Get<Grading>()!);
        var (mask, clear) = (eye.Mask, eye.Clear);
        isDrawingRoom = true;
        (eye.Mask, eye.Clear, eye.Target, eye.GlobalOverrides, finish.Enabled) = (Layers.All & ~mask, CameraClear.Color, ScreenshotRT, null, false);
        eye.Draw();
        (eye.Mask, eye.Clear, eye.Target, eye.GlobalOverrides, finish.Enabled) = (mask, clear, null, light!.Surroundings, true);
        isDrawingRoom = false;
    }

    void Soften()
    {
        var (width, height) = (Screen.Width / Coarser, Screen.Height / Coarser);
        var shape = new Vector4((float)Screen.Height / Screen.Width, 1, 0, 0);
        soft = new RenderTexture("Soft room", width, height) { HasDepth = false };
        var once = RenderTexture.Rent(width, height);
        behind!.Set("_Reach", shape * Spread);
        RenderPipeline.Copy(ScreenshotRT!, once, behind, 0);
        behind.Set("_Reach", shape * Again);
        RenderPipeline.Copy(once, soft, behind, 0);
        behind.Set("_Soft", soft);
        once.Return();
    }

    void ForgetRoom()
    {
        ScreenshotRT?.Destroy();
        soft?.Destroy();
        (ScreenshotRT, soft) = (null, null);
    }
}
