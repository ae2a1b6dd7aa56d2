/*
 * Checks how a canvas turns its elements into pixels and draw calls: order, transparency, masks,
 * batching, failing elements and frames without changes. Tests change an element after a first
 * frame and render again, so they exercise the update of a canvas that was already drawn. AddImage
 * builds the elements, and CountDrawCalls renders a frame and measures its cost with the counter
 * in Device.
 */
namespace Engine.Tests;

public sealed class UiDrawingTests : IDisposable
{
    readonly RenderingWorld window = new();
    readonly Canvas canvas = Screens.Canvas();

    /// <summary>
    /// With the reference size equal to the screen, one canvas unit is one pixel. Position (0, 0)
    /// is the center of the window, pixel (32, 24).
    /// </summary>
    public UiDrawingTests() => canvas.Get<CanvasScaler>()!.ReferenceSize = Screen.Size;

    public void Dispose() => window.Dispose();

    [Fact]
    public void ElementsKeepTheirOrderAfterChanges()
    {
        // Red covers x from 12 to 52 and green from 32 to 52. Pixel 4 is therefore empty, 20 is
        // red only, and 42 has green in front.
        var back = AddImage(canvas, "#FF0000", 0, 0, 40, 40);
        var front = AddImage(canvas, "#00FF00", 10, 0, 20, 20);
        var group = front.Add<Group>();
        window.RenderFrame();
        Assert.Equal("000000", window.GetPixel(4, 24));
        Assert.Equal("FF0000", window.GetPixel(20, 24));
        Assert.Equal("00FF00", window.GetPixel(42, 24));

        front.Rect.AnchoredPosition = new Vector2(-10, 0);
        group.Alpha = 0.5f;
        window.RenderFrame();
        Assert.Equal("FF0000", window.GetPixel(42, 24));
        // Green now covers x from 12 to 32. An alpha of 128/255 gives green 128 (80) and leaves
        // 127 (7F) of the red behind it.
        Assert.Equal("7F8000", window.GetPixel(22, 24));

        // The last sibling is drawn on top, so opaque red hides the green element.
        back.Rect.MoveToLast();
        window.RenderFrame();
        Assert.Equal("FF0000", window.GetPixel(22, 24));

        back.Object.ActiveSelf = false;
        front.Color = Color.Black;
        window.RenderFrame();
        Assert.Equal("000000", window.GetPixel(22, 24));
        Assert.Equal("000000", window.GetPixel(42, 24));
    }

    /// <summary>A UI element, a texture and a model that fail whenever they are rendered.</summary>
    [Fact]
    public void BrokenObjectsDoNotHideOthers()
    {
        // The broken model is a Renderer, which is drawn for a camera's view, so the scene needs a
        // camera besides the canvas.
        new SceneObject("Camera").Add<Camera>();
        new SceneObject("Model").Add<BrokenRenderer>();
        canvas.AddChild<BrokenGraphic>("Element", 0, 0, 10, 10);
        canvas.AddChild<RawImage>("Picture", 0, 0, 10, 10).Picture = new Texture("Picture", 2, 2, static () => throw new InvalidDataException("broken texture"));
        // Added after the broken elements, so this picture appears only if drawing continues past
        // their exceptions.
        AddImage(canvas, "#00FF00", 0, 0, 20, 20);
        // Several frames show that a failure in one frame does not stop the next ones.
        for (var i = 0; i < 3; i++) window.RenderFrame();
        Assert.Equal("00FF00", window.GetPixel(32, 24));
        var errors = window.TakeErrors();
        Assert.All((string[])["broken element", "broken texture", "broken model"], part => Assert.Contains(errors, error => error.Contains(part)));
    }

    /// <summary>
    /// The front element first covers x from 22 to 42 and, after the move, from 32 to 52. Pixel 42
    /// turns green only if the move made while alpha was 0 is not lost. The frames in between
    /// matter, because they make the canvas process each step separately.
    /// </summary>
    [Fact]
    public void TransparentElementCanMoveAndReappear()
    {
        var back = AddImage(canvas, "#FF0000", 0, 0, 40, 40);
        var front = AddImage(canvas, "#00FF00", 0, 0, 20, 20);
        var group = front.Add<Group>();
        window.RenderFrame();
        (back.Object.ActiveSelf, group.Alpha) = (false, 0);
        window.RenderFrame();
        front.Rect.AnchoredPosition = new Vector2(10, 0);
        window.RenderFrame();
        group.Alpha = 1;
        window.RenderFrame();
        Assert.Equal("00FF00", window.GetPixel(42, 24));
    }

    [Fact]
    public void SimilarElementsShareDrawCallUnlessOthersOverlap()
    {
        var (red, green) = (RenderingWorld.CreateTexture("#FF0000"), RenderingWorld.CreateTexture("#00FF00"));
        // Centers at -25, -15 and so on to 25 place the squares side by side from x = 2 to 62. As
        // none overlap, all red ones fit into one draw call and all green ones into another.
        var row = Enumerable.Range(0, 6).Select(i => canvas.AddChild<RawImage>($"{i}", i * 10 - 25, 0, 10, 10)).ToArray();
        for (var i = 0; i < row.Length; i++) row[i].Picture = i % 2 == 0 ? red : green;
        Assert.Equal(2, CountDrawCalls());

        // The moved element stays behind the third and in front of the first.
        row[1].Rect.AnchoredPosition = row[2].Rect.AnchoredPosition;
        // The tuple is evaluated from left to right, so CountDrawCalls renders the frame that
        // GetPixel then reads. The third call is needed because a red square must now be drawn
        // after the green one it covers.
        Assert.Equal((3, "FF0000"), (CountDrawCalls(), window.GetPixel(27, 24)));
        // Now green lies on the first square, around pixel 7, and must be in front of it. The
        // empty string makes the comparison fail if the frame takes four or more calls.
        row[1].Rect.AnchoredPosition = row[0].Rect.AnchoredPosition;
        Assert.Equal(("00FF00", "FF0000"), (CountDrawCalls() < 4 ? window.GetPixel(7, 24) : "", window.GetPixel(27, 24)));
    }

    /// <summary>Each change is visible in the next frame. After it, an unchanged frame needs no draw call.</summary>
    [Fact]
    public void FrameWithoutChangesIsNotRendered()
    {
        var (dot, other) = (new Texture("dot", 1, 1, [255, 0, 0, 255]), Screens.Canvas());
        var picture = canvas.AddChild<RawImage>("picture", 0, 0, 40, 40);
        picture.Picture = dot;
        AddImage(other, "#0000FF", 0, 0, 20, 20);
        (other.Order, other.Get<CanvasScaler>()!.ReferenceSize) = (1, Screen.Size);
        Check("0000FF");
        other.Order = -1;
        Check("FF0000");
        // The texture object stays the same and only its content changes, which must still cause a
        // new drawing.
        dot.SetPixels([0, 255, 0, 255]);
        Check("00FF00");
        picture.Color = Color.Black;
        Check("000000");
        picture.Object.ActiveSelf = false;
        Check("0000FF");
        // This overwrites the finished picture from outside the scene. The canvas is unchanged but
        // has to be drawn again.
        RenderPipeline.Clear(RenderPipeline.ScreenTexture, Color.White);
        Check("0000FF");
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Background = Color.Parse("#00FFFF");
        // With the last visible element gone, the camera's background shows.
        other.Object.DestroyNow();
        Check("00FFFF");
        camera.Background = Color.White;
        Check("FFFFFF");
        var spot = new SceneObject("spot").Add<SpriteRenderer>();
        (spot.Sprite, spot.Transform.Position) = (new Sprite("spot", RenderingWorld.CreateTexture("#FF0000")), new Vector3(0, 0, 3));
        spot.Transform.LocalScale = new Vector3(100);
        // Check is not used here, as it would also demand that a frame with a visible sprite needs
        // no draw call.
        window.RenderFrame();
        Assert.Equal("FF0000", window.GetPixel(32, 24));
        spot.Enabled = false;
        Check("FFFFFF");

        void Check(string color)
        {
            // CountDrawCalls renders a second frame without changes. It must cost 0 calls and keep
            // the picture of the first.
            window.RenderFrame();
            Assert.Equal((color, 0, color), (window.GetPixel(32, 24), CountDrawCalls(), window.GetPixel(32, 24)));
        }
    }

    [Fact]
    public void NestedMasksHideEverythingOutsideThem()
    {
        // The image mask shows its left half. The rectangle inside it shows the lower half. The inner image mask shows everything except a margin.
        var half = new Texture("half", 2, 1, [255, 255, 255, 255, 0, 0, 0, 0]) { Filter = TextureFilter.Sharp };
        // The picture covers x from 12 to 52, of which its opaque half ends at 32. The rectangle
        // leaves y from 4 to 24, and the inner mask x from 16 to 48 and y from 8 to 40. Blue
        // remains for x from 16 to 32 and y from 8 to 24.
        var picture = canvas.AddChild<RawImage>("picture", 0, 0, 40, 40);
        picture.Picture = half;
        picture.Add<AlphaMask>();
        var rectangle = picture.AddChild<RectMask>("rectangle", 0, -10, 60, 20);
        var inner = AddImage(rectangle, "#FFFFFF", 0, 10, 32, 32);
        inner.Add<AlphaMask>();
        AddImage(inner, "#0000FF", 0, 0, 100, 100);

        window.RenderFrame();
        Assert.Equal(["0000FF", "000000", "000000", "000000"], [window.GetPixel(18, 10), window.GetPixel(40, 10), window.GetPixel(18, 36), window.GetPixel(14, 10)]);

        // The children move along, so the visible part is now x from 36 to 52 at the same height.
        picture.Rect.AnchoredPosition = new Vector2(20, 0);
        window.RenderFrame();
        Assert.Equal(["000000", "0000FF", "000000"], [window.GetPixel(18, 10), window.GetPixel(40, 10), window.GetPixel(40, 36)]);

        // With all three masks off, the blue square of 100 × 100 reaches both pixels, which the
        // masks would have hidden.
        picture.Get<AlphaMask>()!.Enabled = false;
        rectangle.Enabled = false;
        inner.Get<AlphaMask>()!.Enabled = false;
        window.RenderFrame();
        Assert.Equal(["0000FF", "0000FF"], [window.GetPixel(16, 10), window.GetPixel(40, 40)]);
    }

    /// <summary>
    /// Renders one frame as a side effect, so pixels read afterwards belong to that frame.
    /// </summary>
    int CountDrawCalls()
    {
        var before = Device.DrawCount;
        window.RenderFrame();
        return Device.DrawCount - before;
    }

    /// <summary>
    /// Position and size are in pixels, counted from the center of the parent. Each call creates a
    /// new texture, so tests that need shared textures must assign them themselves.
    /// </summary>
    static RawImage AddImage(Component parent, string color, float x, float y, float width, float height)
    {
        var image = parent.AddChild<RawImage>(color, x, y, width, height);
        image.Picture = RenderingWorld.CreateTexture(color);
        return image;
    }

    sealed class BrokenGraphic : Graphic
    {
        public override Texture? Texture => null;

        public override void Build(TriangleList triangles) => throw new InvalidOperationException("broken element");
    }

    sealed class BrokenRenderer : Renderer
    {
        public override Bounds Bounds => default;

        internal override void Draw(View view, DrawList draws) => throw new InvalidOperationException("broken model");
    }
}
