namespace Kelto.DormScene;

// Where what stands in the room is seen on the screen.
public sealed partial class DormManager
{
    /// <summary>Lets the room stand still behind whoever the player has turned to.</summary>
    public ScreenshotRenderer ScreenshotRenderer => Camera.Main!.Get<ScreenshotRenderer>()!;

    /// <summary>Clears the view of her.</summary>
    public TemporaryTransparentReplacer TransparentController => Get<TemporaryTransparentReplacer>()!;

    Camera? UICamera => Canvas.Above(uiCanvasControl!.Transform)!.ViewCamera;

    /// <summary>Where a point of the room is seen, counted from the middle of the menus.</summary>
    public Vector3 WorldToScreenPoint(Vector3 worldPos) => Tools.WorldToScreenPoint(Camera.Main!, UICamera, uiCanvasControl!.Rect, worldPos);

    /// <summary>Whether a pixel lies in a part of the menus.</summary>
    public bool IsTouchOnUI(RectTransform rect, Vector2 setScreenPosition) => rect.Contains(setScreenPosition, UICamera);
}
