namespace Kelto.Editors;

/// <summary>Numbered marker for a position in the scene. It belongs to the tool's canvas and ignores clicks.</summary>
public sealed class Pin : Component
{
    [Authored] public Image sign = null!;
    [Authored] public Text number = null!;

    public void Show(Camera camera, Vector3 place, Color color, string text)
    {
        Put(Object, camera, place);
        (sign.Color, number.Value) = (color, text);
    }

    /// <summary>Moves a marker on the canvas to the point where the camera sees a position in the scene.</summary>
    public static void Put(SceneObject sign, Camera camera, Vector3 place)
    {
        var pixel = camera.WorldToScreen(place);
        // A position behind the camera is not visible: hide the marker.
        sign.ActiveSelf = pixel.Z > camera.Near;
        sign.Rect.AnchoredPosition = (new Vector2(pixel.X, pixel.Y) - camera.PixelSize / 2) / (Canvas.Above(sign.Transform)?.Scale ?? 1);
    }
}
