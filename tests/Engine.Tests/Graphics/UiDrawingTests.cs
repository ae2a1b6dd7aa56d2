namespace Engine.Tests;

public sealed class UiDrawingTests : IDisposable
{
    readonly RenderingWorld studio = new();
    readonly Canvas canvas = Screens.Canvas();

    public UiDrawingTests() => canvas.Get<CanvasScaler>()!.ReferenceSize = Screen.Size;

    public void Dispose() => studio.Dispose();

    [Fact]
    public void ElementsKeepTheirOrderAfterChanges()
    {
        var back = Put(canvas, "#FF0000", 0, 0, 40, 40);
        var front = Put(canvas, "#00FF00", 10, 0, 20, 20);
        var group = front.Add<Group>();
        studio.Draw();
        Assert.Equal("000000", studio.GetPixel(4, 24));
        Assert.Equal("FF0000", studio.GetPixel(20, 24));
        Assert.Equal("00FF00", studio.GetPixel(42, 24));

        front.Rect.AnchoredPosition = new Vector2(-10, 0);
        group.Alpha = 0.5f;
        studio.Draw();
        Assert.Equal("FF0000", studio.GetPixel(42, 24));
        Assert.Equal("7F8000", studio.GetPixel(22, 24));

        back.Rect.MoveToLast();
        studio.Draw();
        Assert.Equal("FF0000", studio.GetPixel(22, 24));

        back.Object.ActiveSelf = false;
        front.Color = Color.Black;
        studio.Draw();
        Assert.Equal("000000", studio.GetPixel(22, 24));
        Assert.Equal("000000", studio.GetPixel(42, 24));
    }

    [Fact]
    public void TransparentElementCanMoveAndReappear()
    {
        var back = Put(canvas, "#FF0000", 0, 0, 40, 40);
        var front = Put(canvas, "#00FF00", 0, 0, 20, 20);
        var group = front.Add<Group>();
        studio.Draw();
        (back.Object.ActiveSelf, group.Alpha) = (false, 0);
        studio.Draw();
        front.Rect.AnchoredPosition = new Vector2(10, 0);
        studio.Draw();
        group.Alpha = 1;
        studio.Draw();
        Assert.Equal("00FF00", studio.GetPixel(42, 24));
    }

    [Fact]
    public void SimilarElementsShareDrawCallUnlessOthersOverlap()
    {
        var (red, green) = (RenderingWorld.CreateTexture("#FF0000"), RenderingWorld.CreateTexture("#00FF00"));
        var row = Enumerable.Range(0, 6).Select(i => canvas.Put<RawImage>($"{i}", i * 10 - 25, 0, 10, 10)).ToArray();
        for (var i = 0; i < row.Length; i++) row[i].Picture = i % 2 == 0 ? red : green;
        Assert.Equal(2, Draws());

        // The moved element stays behind the third and in front of the first.
        row[1].Rect.AnchoredPosition = row[2].Rect.AnchoredPosition;
        Assert.Equal((3, "FF0000"), (Draws(), studio.GetPixel(27, 24)));
        row[1].Rect.AnchoredPosition = row[0].Rect.AnchoredPosition;
        Assert.Equal(("00FF00", "FF0000"), (Draws() < 4 ? studio.GetPixel(7, 24) : "", studio.GetPixel(27, 24)));
    }

    /// <summary>Each change is visible in the next frame. After it, an unchanged frame needs no draw call.</summary>
    [Fact]
    public void FrameWithoutChangesIsNotRendered()
    {
        var (dot, other) = (new Texture("dot", 1, 1, [255, 0, 0, 255]), Screens.Canvas());
        var picture = canvas.Put<RawImage>("picture", 0, 0, 40, 40);
        picture.Picture = dot;
        Put(other, "#0000FF", 0, 0, 20, 20);
        (other.Order, other.Get<CanvasScaler>()!.ReferenceSize) = (1, Screen.Size);
        Check("0000FF");
        other.Order = -1;
        Check("FF0000");
        dot.SetPixels([0, 255, 0, 255]);
        Check("00FF00");
        picture.Color = Color.Black;
        Check("000000");
        picture.Object.ActiveSelf = false;
        Check("0000FF");
        RenderPipeline.Clear(RenderPipeline.ScreenTexture, Color.White);
        Check("0000FF");
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Background = Color.Parse("#00FFFF");
        other.Object.DestroyNow();
        Check("00FFFF");
        camera.Background = Color.White;
        Check("FFFFFF");
        var spot = new SceneObject("spot").Add<SpriteRenderer>();
        (spot.Sprite, spot.Transform.Position) = (new Sprite("spot", RenderingWorld.CreateTexture("#FF0000")), new Vector3(0, 0, 3));
        spot.Transform.LocalScale = new Vector3(100);
        studio.Draw();
        Assert.Equal("FF0000", studio.GetPixel(32, 24));
        spot.Enabled = false;
        Check("FFFFFF");

        void Check(string color)
        {
            studio.Draw();
            Assert.Equal((color, 0, color), (studio.GetPixel(32, 24), Draws(), studio.GetPixel(32, 24)));
        }
    }

    [Fact]
    public void NestedMasksHideEverythingOutsideThem()
    {
        // The image mask shows its left half. The rectangle inside it shows the lower half. The inner image mask shows everything except a margin.
        var half = new Texture("half", 2, 1, [255, 255, 255, 255, 0, 0, 0, 0]) { Filter = TextureFilter.Sharp };
        var picture = canvas.Put<RawImage>("picture", 0, 0, 40, 40);
        picture.Picture = half;
        picture.Add<AlphaMask>();
        var rectangle = picture.Put<RectMask>("rectangle", 0, -10, 60, 20);
        var inner = Put(rectangle, "#FFFFFF", 0, 10, 32, 32);
        inner.Add<AlphaMask>();
        Put(inner, "#0000FF", 0, 0, 100, 100);

        studio.Draw();
        Assert.Equal(["0000FF", "000000", "000000", "000000"], [studio.GetPixel(18, 10), studio.GetPixel(40, 10), studio.GetPixel(18, 36), studio.GetPixel(14, 10)]);

        picture.Rect.AnchoredPosition = new Vector2(20, 0);
        studio.Draw();
        Assert.Equal(["000000", "0000FF", "000000"], [studio.GetPixel(18, 10), studio.GetPixel(40, 10), studio.GetPixel(40, 36)]);

        picture.Get<AlphaMask>()!.Enabled = false;
        rectangle.Enabled = false;
        inner.Get<AlphaMask>()!.Enabled = false;
        studio.Draw();
        Assert.Equal(["0000FF", "0000FF"], [studio.GetPixel(16, 10), studio.GetPixel(40, 40)]);
    }

    int Draws()
    {
        var before = Device.DrawCount;
        studio.Draw();
        return Device.DrawCount - before;
    }

    static RawImage Put(Component parent, string color, float x, float y, float width, float height)
    {
        var image = parent.Put<RawImage>(color, x, y, width, height);
        image.Picture = RenderingWorld.CreateTexture(color);
        return image;
    }
}
