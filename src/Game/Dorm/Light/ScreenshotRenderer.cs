namespace Kelto.DormScene;

/// <summary>Lets the room stand still behind somebody whom the player has turned to: its camera draws it once, and from then on only her before that picture.</summary>
public sealed class ScreenshotRenderer : Component
{
    Camera? mainCamera;
    bool isDrawingRoom;

    /// <summary>The room as it stood.</summary>
    public RenderTexture? ScreenshotRT { get; private set; }

    /// <summary>The camera must not move until <see cref="StopPrintScreen"/>.</summary>
    public void PrintScreen()
    {
        if (mainCamera is not null) return;
        mainCamera = Get<Camera>()!;
        (mainCamera.Mask, mainCamera.Clear) = (Layers.Mask("Sabrel", "UITop"), CameraClear.Depth);
        mainCamera.Drawing += ShowRoom;
    }

    public void StopPrintScreen()
    {
        if (mainCamera is null) return;
        mainCamera.Drawing -= ShowRoom;
        mainCamera.Clear = CameraClear.Color;
        mainCamera = null;
        Core.GetSystem<DormCamera>()?.SetCullingMaskBack();
        ScreenshotRT?.Destroy();
        ScreenshotRT = null;
    }

    protected override void OnDestroyed() => StopPrintScreen();

    void ShowRoom()
    {
        if (isDrawingRoom) return;
        if (ScreenshotRT is null || (ScreenshotRT.Width, ScreenshotRT.Height) != (Screen.Width, Screen.Height)) DrawRoom();
        Painter.Copy(ScreenshotRT!, null);
    }

    /// <summary>Without the finish, which the whole picture gets.</summary>
    void DrawRoom()
    {
        ScreenshotRT?.Destroy();
        ScreenshotRT = new RenderTexture("Room", Screen.Width, Screen.Height);
        var (eye, finish) = (mainCamera!, Get<Grading>()!);
        var (mask, clear) = (eye.Mask, eye.Clear);
        isDrawingRoom = true;
        (eye.Mask, eye.Clear, eye.Target, finish.Enabled) = (Layers.All & ~mask, CameraClear.Color, ScreenshotRT, false);
        eye.Draw();
        (eye.Mask, eye.Clear, eye.Target, finish.Enabled) = (mask, clear, null, true);
        isDrawingRoom = false;
    }
}
