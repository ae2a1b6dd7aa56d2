namespace Kelto.DormScene;

// Converts positions in the room to positions in the UI.
public sealed partial class DormManager
{
    /// <summary>Freezes the image of the room behind a character while the player interacts with the character.</summary>
    public ScreenshotRenderer ScreenshotRenderer => Camera.Main!.Get<ScreenshotRenderer>()!;

    /// <summary>Fades out the furniture between the camera and a character.</summary>
    public TemporaryTransparentReplacer TransparentController => Get<TemporaryTransparentReplacer>()!;

    Camera? UICamera => Canvas.Above(uiCanvasControl!.Transform)!.ViewCamera;

    /// <summary>Returns where the camera shows a point of the room, in UI units from the center of the UI.</summary>
    public Vector3 WorldToScreenPoint(Vector3 worldPos) => Tools.WorldToScreenPoint(Camera.Main!, UICamera, uiCanvasControl!.Rect, worldPos);

    /// <summary>Returns true if a UI element contains this pixel.</summary>
    public bool IsTouchOnUI(RectTransform rect, Vector2 setScreenPosition) => rect.Contains(setScreenPosition, UICamera);
}
