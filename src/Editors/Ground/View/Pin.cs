namespace Kelto.Editors;

/// <summary>A number that marks a place of the scene. It lies in the tool's canvas and takes no clicks.</summary>
public sealed class Pin : Component
{
    [Authored] public Image sign = null!;
    [Authored] public Text number = null!;

    public void Show(Camera camera, Vector3 place, Color color, string text)
    {
        var pixel = camera.WorldToScreen(place);
        // What lies behind the camera has no place on the screen.
        Object.ActiveSelf = pixel.Z > camera.Near;
        Object.Rect.AnchoredPosition = (new Vector2(pixel.X, pixel.Y) - camera.PixelSize / 2) / (Canvas.Above(Transform)?.Scale ?? 1);
        (sign.Color, number.Value) = (color, text);
    }
}
