/*
 * Renders a text into a window and reads the pixels back, to check that glyphs are drawn at their
 * real size on the screen. DrawColumn renders a frame and returns 48 pixels of the column x = 32,
 * from the top down. The character is one horizontal stroke, so the column crosses it once.
 */
namespace Engine.Tests;

public class TextDrawingTests
{
    [Fact]
    public void TextIsSharpFromFirstFrame()
    {
        using var window = new RenderingWorld();
        var canvas = SceneObject.Unplaced("canvas", isRect: true);
        canvas.Add<Canvas>();
        Scenes.Active.Add(canvas);
        var text = new SceneObject("text", canvas).Add<Text>();
        text.Rect.Size = new Vector2(31, 31);
        // The fractions put the text between pixels, where it would be blurred without rounding.
        text.Rect.AnchoredPosition = new Vector2(0.4f, 0.3f);
        (text.Value, text.FontSize, text.Align, text.Color) = ("一", 40, Alignment.Center, new Color(1, 0, 0));
        var column = DrawColumn();
        Assert.Contains("FF0000", column);
        // A sharp stroke has fully red rows and few mixed ones at its edges.
        Assert.InRange(column.Count(color => color != "000000"), 2, 5);
        Assert.InRange(column.IndexOf("FF0000"), 20, 26);

        (text.FontSize, text.Transform.LocalScale) = (10, new Vector3(4));
        // Size 10 at scale 4 must look exactly like size 40, not like a small glyph enlarged.
        Assert.Equal(column, DrawColumn());

        // On the canvas of a camera, the size in world units does not depend on the size of the window.
        var worldText = Screens.Canvas(CanvasMode.Camera, new SceneObject("camera").Add<Camera>()).AddChild<Text>("text", 0, 0, 500, 100);
        worldText.Value = "一";
        DrawColumn();
        Screen.Resize(1920, 1440);
        // Drawn before and after the resize, so that a change of the scale would show.
        DrawColumn();
        Assert.Equal(1, worldText.PixelsPerUnit);

        List<string> DrawColumn()
        {
            window.RenderFrame();
            return [.. Enumerable.Range(0, 48).Select(y => window.GetPixel(32, y))];
        }
    }
}
