namespace Kelto.Editors;

/// <summary>A number that marks a place of the scene. It lies in the tool's canvas and takes no clicks.</summary>
public sealed class Pin : Component
{
    [Authored] public Image sign = null!;
    [Authored] public Text number = null!;

    public void Show(Camera camera, Vector3 place, Color color, string text)
    {
        Put(Object, camera, place);
        (sign.Color, number.Value) = (color, text);
    }

    /// <summary>Shows any sign in the middle of a canvas where a place of the scene is seen.</summary>
    public static void Put(SceneObject sign, Camera camera, Vector3 place)
    {
        var pixel = camera.WorldToScreen(place);
        // What lies behind the camera has no place on the screen.
        sign.ActiveSelf = pixel.Z > camera.Near;
        sign.Rect.AnchoredPosition = (new Vector2(pixel.X, pixel.Y) - camera.PixelSize / 2) / (Canvas.Above(sign.Transform)?.Scale ?? 1);
    }
}
